#pragma once
#include "runtime/value/Value.h"

// A live event as the server has announced it, and the player's progress in it.
struct EventEntryModel {
    void deserialize(const Value& record);
    void addProgress(const Value& saved) { progress = saved; }

    bool canStart() const { return timeToBegin <= getElapsedTime(); }
    int getTimeLeft() const;  // seconds from now

    std::string id, type;
    Value names, config;
    int timeLeft = 0, timeToBegin = 0;  // seconds from `current`
    int startAt = 0;
    int endAt = 0;   // nobody fills it in at present
    Date current;    // when the list arrived
    Value progress;  // nothing until it has arrived

private:
    int getElapsedTime() const;
};

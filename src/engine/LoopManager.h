#pragma once
#include <map>

#include "runtime/core/CallList.h"

// Calls update() once a frame on whoever has joined: the few things that are moved by hand. Members leave by themselves.
class LoopManager : public Owner {
public:
    static LoopManager& getInstance();

    void start();
    // Everybody stands still until the next start, or until somebody joins.
    void stop();

    template <class T>
    void add(T* member, const std::string& group = "default") {
        groups[group].members.add({member, &T::update});
        run();
    }
    template <class T>
    void remove(T* member, const std::string& group = "default") {
        groups[group].members.remove({member, &T::update});
    }

    void pause(const std::string& group = "default") { groups[group].isPaused = true; }
    void resume(const std::string& group = "default") { groups[group].isPaused = false; }

private:
    struct Group {
        CallList<> members;
        bool isPaused = false;
    };

    void run();
    void onFrame();

    std::map<std::string, Group> groups;
    bool isRunning = false;
    int stepsSinceFrame = 0;  // a frame lasts several steps when fewer than 60 a second are drawn
};

#include "meta/mode/live/EventEntryModel.h"

#include <algorithm>

#include "runtime/time/Steps.h"

void EventEntryModel::deserialize(const Value& record) {
    id = record["id"].toText();
    names = record["name"];
    type = record["type"].toText();
    config = record["config"];
    timeLeft = record["timeLeft"].toInt();
    timeToBegin = record["timeToBegin"].toInt();
    startAt = record["period"]["start"]["sec"].toInt();
    current = Steps::date();
}

int EventEntryModel::getTimeLeft() const {
    const int elapsed = getElapsedTime();
    return timeLeft > elapsed ? timeLeft - elapsed : 0;
}

// A clock that was put back gives the event no more time than it had.
int EventEntryModel::getElapsedTime() const {
    return int(std::clamp((Steps::date().milliseconds - current.milliseconds) / 1000, 0.0, 1e9));
}

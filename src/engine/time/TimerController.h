#pragma once
#include <map>

#include "engine/time/TimerObject.h"

// Countdowns by name.
class TimerController : public Owner {
public:
    static TimerController& getInstance();

    // Starts at once. One that already runs under the name goes on beside it, out of reach: destroy it first.
    void addTimer(const std::string& name, int min, int max, int current, int inc = -1);
    void destroyTimer(const std::string& name);

private:
    std::map<std::string, Ref<TimerObject>> timers;
};

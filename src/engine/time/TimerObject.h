#pragma once
#include <string>

#include "engine/event/Event.h"
#include "runtime/time/Calls.h"

struct TimerObjectEvent;

// A countdown in whole seconds of real time. It tells the bus of each second, with the value to show, and of its end right after the last.
class TimerObject : public Owner {
public:
    TimerObject(std::string name, int min, int max, int current, int inc = -1);
    void build();
    void destroy();
    void reset();  // begins again, one below `max`

    const std::string name;
    int min, max, current, inc;

private:
    void tick();
    void wait(double milliseconds);
    void onPause(const TimerObjectEvent& event);
    void onResume(const TimerObjectEvent& event);

    TimedCall next;
    double begin = 0;  // of the current second
    double left = 0;   // of it, while paused
    bool isPaused = false;
};

struct TimerObjectEvent : Event {
    static constexpr std::string_view TICK = "onTimerObjectTick";
    static constexpr std::string_view COMPLETE = "onTimerObjectComplete";
    // These two anybody may send: they reach every countdown of that name.
    static constexpr std::string_view PAUSE = "onTimerObjectPause";
    static constexpr std::string_view RESUME = "onTimerObjectResume";

    TimerObjectEvent(std::string_view type, Ref<TimerObject> object) : Event(type), object(std::move(object)) {}

    Ref<TimerObject> object;
};

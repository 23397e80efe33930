#pragma once
#include "runtime/core/Owner.h"

class TimerObject;

// Hears from the top bar's countdown that a life has come back.
struct HeartTimer {
    Ref<TimerObject> timerObject;  // the countdown that ran out last

    void complete(Ref<TimerObject> finished);
};

#pragma once
#include "runtime/core/Callback.h"

// A call that waits for its time. Copies are the same call; one that is over or was never made does nothing.
class TimedCall {
public:
    void cancel();
    bool isWaiting() const;

    struct State;
    Ref<State> state;
};

// After so many seconds of tween time, which stands still in the background.
TimedCall delayedCall(double seconds, Callback callback);
// After so many milliseconds of real time, whatever else is paused.
TimedCall timeout(double milliseconds, Callback callback);

// The waiting calls as the steps run them: the longest due first, those of one time in the order in which they were asked for.
class Calls {
public:
    enum Clock { tweenClock, runClock };
    static TimedCall add(Clock clock, double microseconds, Callback callback);
    static void runDue();
};

#pragma once
#include "runtime/core/CallList.h"

struct TimerObjectEvent;

// The countdown to the player's next life. There is one, whichever bar shows it, and it runs from what the device has noted.
class HeartTimer : public Owner {
public:
    static HeartTimer& getInstance() { return single<HeartTimer>(); }

    void start();    // unless it runs; with all lives it stops
    void restart();  // the time that is left has changed

    CallList<> onLife;  // one has come back

private:
    void complete(const TimerObjectEvent& event);

    bool isRunning = false;
};

#pragma once
#include "runtime/core/CallList.h"

struct TimerObjectEvent;

// The countdown to the player's next life. There is one, whichever bar shows it, and it runs from what the device has noted.
class HeartTimer : public Owner {
public:
    static HeartTimer& getInstance() { return single<HeartTimer>(); }

    // Those that the player has, with the one that the level being played has taken: a win gives it back.
    static int countLives();

    void start();    // unless it runs; with all lives it stops
    void restart();  // the time that is left has changed

    CallList<> onLife;  // one has come back

private:
    void complete(const TimerObjectEvent& event);

    bool isRunning = false;
};

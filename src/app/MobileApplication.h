#pragma once
#include "runtime/time/Calls.h"

// Whatever the phone does to the running game: it sends it into the background and back, presses the back key, opens links.
class MobileApplication : public Owner {
public:
    void build();

private:
    void onDeactivate();
    void rest();
    void onActivate();
    void onIdle();
    void onDateJump();
    void onBackKey();
    void onLink(const std::string& link);

    void playMusic();
    void updateHearts();

    TimedCall idleExit, nextRest;
};

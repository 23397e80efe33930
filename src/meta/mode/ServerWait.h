#pragma once
#include "runtime/core/Callback.h"

// The player waits, as a rule for the server: the loading indicator covers the screen and the back key rests, but not for ever. Callbacks
// that name it as their object are dropped when the wait is over.
class ServerWait : public Owner {
public:
    static constexpr double PATIENCE = 10'000;  // milliseconds

    explicit ServerWait(Callback onTimeUp) : onTimeUp(std::move(onTimeUp)) {}
    void build();

    void cancel();    // ends it without a call
    void cutShort();  // ends it as if the time were up

private:
    void showIndicator();
    void swallowBackKey() {}

    Callback onTimeUp;
    bool isShown = false;
};

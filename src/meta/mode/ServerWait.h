#pragma once
#include "runtime/core/Callback.h"

// The player waits, as a rule for the server: the loading indicator covers the screen and the back key rests, but not for ever. Callbacks
// that name it as their object are dropped when the wait is over.
class ServerWait : public Owner {
public:
    static constexpr double PATIENCE = 10'000;  // milliseconds

    explicit ServerWait(Callback then) : then(std::move(then)) {}
    void build();

    void finish();  // ends it and calls `then`, as it does by itself when the time is up
    void cancel();  // ends it without a call

private:
    void showIndicator();
    void swallowBackKey() {}

    Callback then;
    bool isShown = false;
};

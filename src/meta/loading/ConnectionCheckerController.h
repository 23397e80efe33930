#pragma once
#include "meta/loading/ConnectionErrorView.h"

// For actions that need the network when there is none: shows the error window, closes it as soon as the network is back, and then does
// what was held back. The player's own tap on its button does the same.
class ConnectionCheckerController : public Owner {
public:
    static ConnectionCheckerController& getInstance() { return single<ConnectionCheckerController>(); }

    static constexpr bool connected = true;

    // Without a callback, one that waits already keeps waiting.
    void showView(bool canClose = false, const Callback& callback = {});
    void hideView();
    void onViewCallBacks();  // from the window, when it has gone

private:
    void check();

    Ref<ConnectionErrorView> view;
    Callback heldBack;
    TimedCall nextCheck;
};

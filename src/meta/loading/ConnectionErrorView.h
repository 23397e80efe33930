#pragma once
#include "meta/ui/Popup.h"

// Tells the player that there is no network, or nothing to sign in to. There is one such window at a time; a second one
// stays empty.
class ConnectionErrorView : public Owner {
public:
    enum Reason { noNetwork, noSignIn };

    explicit ConnectionErrorView(bool canClose = false, Reason reason = noNetwork) : canClose(canClose), reason(reason) {}
    void build();

    void hide();
    void destroy();

private:
    static inline bool isShown = false;

    const bool canClose;
    const Reason reason;
    Ref<Popup> popup;
};

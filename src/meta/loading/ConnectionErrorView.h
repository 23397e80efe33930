#pragma once
#include "meta/ui/Popup.h"

// Tells the player that there is no network. There is one such window at a time; a second one stays empty.
class ConnectionErrorView : public Owner {
public:
    explicit ConnectionErrorView(bool canClose = false) : canClose(canClose) {}
    void build();

    void hide();
    void destroy();

private:
    static inline bool isShown = false;

    const bool canClose;
    Ref<Popup> popup;
};

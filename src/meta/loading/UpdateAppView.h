#pragma once
#include "meta/ui/Popup.h"

// Asks the player to install a newer version, once in a run.
class UpdateAppView : public Owner {
public:
    static inline bool alreadyShowed = false, isCreated = false;

    explicit UpdateAppView(bool canClose = false) : closeable(canClose) {}
    void build();

    void hide();
    void destroy();

private:
    void onPlay();

    const bool closeable;
    Ref<Popup> popup;  // none when there was one before
};

#pragma once
#include "engine/window/Backdrop.h"
#include "engine/window/GpuObject.h"

// Asks the player to install a newer version, once in a run.
class UpdateAppView : public Owner {
public:
    static inline bool alreadyShowed = false, isCreated = false;

    explicit UpdateAppView(bool canClose = false) : closeable(canClose) {}
    void build();

    void hide(bool enableMap = true);
    void destroy();

private:
    void onPlay();

    const bool closeable;
    Ref<Backdrop> backdrop;
    Ref<GpuObject> window;  // none when there was one before
};

#pragma once
#include "engine/window/GpuObject.h"
#include "runtime/display/Quad.h"

// Tells the player that there is no network. There is one such window at a time; a second one stays empty.
class ConnectionErrorView : public Owner {
public:
    explicit ConnectionErrorView(bool canClose = false) : canClose(canClose) {}
    void build();

    void hide(bool enableMap = true);
    void destroy();

private:
    static inline bool isShown = false;

    const bool canClose;
    Ref<Quad> black;  // above all other windows, and keeps touches from them
    Ref<GpuObject> window;
};

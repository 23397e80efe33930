#pragma once
#include "runtime/core/Callback.h"

class DisplayObject;

// The back key calls only the callback that was bound last. So it closes one window at a time, the topmost first.
class BackKey {
public:
    static void bind(const Callback& answer);
    static void unbind(const Callback& answer);
    // Blocks the key while this object is on the stage: it covers the whole screen.
    static void cover(const Ref<DisplayObject>& view);
    // True when a callback is bound, or a cover blocks the key.
    static bool isBound();
};

#pragma once
#include "runtime/core/Callback.h"

class DisplayObject;

// Who answers the back key: whoever was bound last, alone. So it closes one window at a time, the topmost first.
class BackKey {
public:
    static void bind(const Callback& answer);
    static void unbind(const Callback& answer);
    // Nobody answers while this object is on the stage: it covers the whole screen.
    static void cover(const Ref<DisplayObject>& view);
    // Whether the key has an answer, be it none because of a cover.
    static bool isBound();
};

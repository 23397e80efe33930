#pragma once
#include "runtime/display/DisplayObject.h"

// Windows slide in from the left and out to the left. Popup does that for them.
class WindowAnimationUtil {
public:
    // To the place where the content stands now, after a delay in seconds.
    static void show(const Ref<DisplayObject>& content, double delay = 0, const Callback& onComplete = {}, const Callback& onUpdate = {},
                     bool hasSound = true);
    static void hide(const Ref<DisplayObject>& content, const Callback& onComplete = {}, bool hasSound = true);
};

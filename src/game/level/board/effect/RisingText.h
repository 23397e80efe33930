#pragma once
#include "runtime/core/Callback.h"
#include "runtime/display/Geometry.h"

class DisplayObject;

// Points and short words that rise from the board. Where one is in the way of another, the later one begins a line higher or lower.
struct RisingText {
    // It has its parent and its place, and its pivot in the middle of letters that are so large. It springs up, rises by `way` and fades.
    static void show(const Ref<DisplayObject>& text, Point size, double way, Callback whenGone);
};

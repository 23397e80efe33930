#pragma once
#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

struct MobileLevelCompliment {
    // Each takes most of a frame to draw: that is done while the goal's banner stands still, not in the middle of a blast.
    static void prepare(const Ref<Owner>& board);
    static void forget();  // with the board: they take 6 MB
    // A word of praise for one of five letters or more: a little later it springs up to `center`, and flies off.
    static void show(Point center, int amount, double delay = 0);
};

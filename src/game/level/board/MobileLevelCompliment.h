#pragma once
#include "runtime/core/Owner.h"

struct MobileLevelCompliment {
    // Each takes most of a frame to draw: that is done while the goal's banner stands still, not in the middle of a blast.
    static void prepare(const Ref<Owner>& board);
    // A word of praise for one of five letters or more: it springs into the middle of the screen, and flies off.
    static void show(int amount);
};

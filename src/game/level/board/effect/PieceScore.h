#pragma once
#include <cstdint>

#include "runtime/display/Geometry.h"

class Container;

// Points that rise and fade on the classic layer. The board has MobilePieceScore instead.
struct PieceScore {
    // They stand on `location`. Without a parent there is nothing to see.
    static void show(Container* parent, Point location, int score, uint32_t color);
};

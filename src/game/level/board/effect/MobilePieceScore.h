#pragma once
#include <cstdint>

#include "runtime/display/Geometry.h"

class Container;

struct MobilePieceScore {
    // Points rise from where they were earned, and fade. Without a parent they do so on the front layer. Their font has its own colours:
    // `color`, of ScoreColor, only keeps their kinds apart in the pool.
    static void show(Point location, int score, uint32_t color, double scaleMultiplier = 1.1, Container* parent = nullptr);
};

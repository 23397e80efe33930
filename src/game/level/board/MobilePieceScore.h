#pragma once
#include "runtime/display/Geometry.h"

class Container;

struct MobilePieceScore {
    // Points rise from where they were earned, and fade. Without a parent they do so on the front layer.
    static void show(Point location, int score, double scaleMultiplier = 1.1, Container* parent = nullptr);
};

#pragma once
#include "runtime/display/Geometry.h"

struct LevelSpecial {
    // After a won level: a star flies from the moves that are left to a tile, half a second long.
    static void show(Point from, Point to);
};

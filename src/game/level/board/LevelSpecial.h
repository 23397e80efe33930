#pragma once
#include "game/level/rules/PieceModel.h"
#include "runtime/display/Geometry.h"

struct LevelSpecial {
    static constexpr double SECONDS = 0.5;

    // After a won level: a star flies from the moves that are left to a tile, and brings it that colour.
    static void show(Point from, Point to, PieceModel::Color color);
};

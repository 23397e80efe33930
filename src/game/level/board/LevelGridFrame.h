#pragma once
#include "runtime/display/Texture.h"

class LevelModel;

// What lies under the tiles: a chequered ground in a frame of wood that follows the board's outline.
struct LevelGridFrame {
    // A picture of all of it. Its corner is that of the board's first row and column, and a border of a quarter of a tile.
    static Ref<Texture> draw(const LevelModel& level);
};

#pragma once
#include "game/level/rules/Cell.h"

// A conveyor cell: after every word it moves its tile one cell on.
struct LevelWalkerModel {
    Cell grid;
    char direction;  // d, u, l or r
};

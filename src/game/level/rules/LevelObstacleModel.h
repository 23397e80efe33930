#pragma once
#include <string_view>

#include "game/level/rules/Cell.h"
#include "runtime/core/Owner.h"

class DisplayObject;

// What lies on a cell and stays there while tiles come and go.
struct LevelObstacleModel {
    Cell grid;
    std::string_view type;  // MOSS, MOSS_OVER, ICE_BLOCK or WALKER of LevelGoalType
    int level = 1;          // moss over a tile has one more than layers
    int maxLevel = 1;       // at the start of a play
    bool destroyed = false;
    Ref<DisplayObject> other;  // its picture
};

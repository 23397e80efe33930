#pragma once
#include <vector>

#include "base/config/LevelNumber.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/display/Geometry.h"

// A level on the map.
struct LevelButtonModel {
    int number;
    Point point;  // near its upper left corner in the section, in units of its picture
    Ref<LevelModel> levelModel;

    std::string levelID() const { return std::to_string(number); }
    bool isBoss() const { return LevelNumber::isBoss(number); }
    int color() const;  // 1 to 6; a boss has none
    Point middle() const { return {point.x + 29, point.y + 33}; }
};

// Ten levels and the piece of land they lie on.
struct SectionModel {
    int id = 0;
    int backgroundHeight = 600;                  // in units of the picture
    std::vector<LevelButtonModel> vLevelButton;  // always ten
    bool isMakeshift = false;  // its file didn't tell where they lie: they can be played all the same, but don't fit the picture

    // From the file of the section, which may have served for an earlier one: the levels are numbered by the section itself.
    void deserialize(int section, const Value& file);
};

#pragma once
#include <vector>

#include "game/level/rules/LevelModel.h"
#include "runtime/display/Geometry.h"

// A level on the map.
struct LevelButtonModel {
    int number;
    Point point;  // in the section, in units of its picture
    Ref<LevelModel> levelModel;

    std::string levelID() const { return std::to_string(number); }
    bool isBoss() const { return number % 10 == 0; }
    int color() const;  // 1 to 6; a boss has none
};

// Ten levels and the piece of land they lie on.
struct SectionModel {
    int id = 0;
    int backgroundHeight = 600;  // in units of the picture
    std::vector<LevelButtonModel> vLevelButton;

    // From the file of the section. One whose file served for another before counts its levels on from there.
    void deserialize(int section, const Value& file);
    const LevelButtonModel* getButtonByID(std::string_view id) const;
};

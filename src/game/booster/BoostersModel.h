#pragma once
#include <array>
#include <vector>

#include "game/booster/BoosterModel.h"

class LevelModel;
class LevelView;

// All boosters, and which three a level offers.
class BoostersModel {
public:
    void setData();  // once

    BoosterModel* getBoosterByName(std::string_view name);
    std::array<BoosterModel*, 3> getBoostersByLevel(const LevelModel& level);

    bool isAnyBoosterActive() const;
    void letGo();  // whatever was chosen

    // At the start of a level: pays for what was chosen and isn't owned. False, with a warning, when the gold is short.
    bool isBoosterOk(const LevelModel& level);
    // Uses up what was chosen.
    void executeBoosters(LevelView& board);

private:
    std::vector<BoosterModel> boosters;
};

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

    // At the start of a level: whether the player can pay for what was chosen. With `pay` it is paid.
    bool isBoosterOk(const LevelModel& level, bool pay = true);
    // Uses up what was chosen.
    void executeBoosters(LevelView& board);

private:
    std::vector<BoosterModel> boosters;
};

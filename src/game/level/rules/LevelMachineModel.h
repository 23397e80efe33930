#pragma once
#include <string>

// A machine over a column: now and then it changes a tile that falls in.
struct LevelMachineModel {
    std::string type;  // of LevelGoalType, or one of its own
    int col = 0;
    int level = 0;
    int multiplier = 0;
    double chance = 0;  // 0 to 1
};

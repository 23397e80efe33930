#pragma once
#include <cmath>

#include "game/level/rules/LevelGoalModel.h"

namespace VirividChallengeModelUtil {

// Three letters a move on the first level, and a tenth more on each of the next.
inline LevelGoalModel getGoalByLevel(int level, std::string_view type, double plays) {
    LevelGoalModel goal;
    goal.type = type;
    goal.amount = int(std::floor((29 + level) * plays / 10 + 0.5));
    return goal;
}

}

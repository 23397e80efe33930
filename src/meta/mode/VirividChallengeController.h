#pragma once
#include <cmath>

#include "game/level/rules/LevelGoalModel.h"

// One run of the endless challenge.
struct VirividChallengeModel {
    int bluePieces = 0, greenPieces = 0;  // coloured tiles brought along from the last level
};

struct VirividChallengesModel {
    VirividChallengeModel currentChallenge;  // being played
};

class VirividChallengeController : public Owner {
public:
    static VirividChallengeController& getInstance() { return single<VirividChallengeController>(); }

    VirividChallengesModel model;
};

struct VirividChallengeModelUtil {
    static LevelGoalModel getGoalByLevel(int level, std::string_view type, double plays) {
        LevelGoalModel goal;
        goal.type = type;
        goal.amount = int(std::floor((3 + (level - 1) * 0.1) * plays + 0.5));
        return goal;
    }
};

#pragma once
#include "game/level/rules/LevelModel.h"

// A level whose results are kept on the device: nothing there ever gets worse.
class MobileLevelModel : public LevelModel {
public:
    void load();  // what was reached before

    void setMaxStars(int count) override;
    void refreshMaxPoints(int points) override;
    void setFriendsRequirementUnlocked(bool unlocked) override;
};

#pragma once
#include <vector>

#include "game/power/PowerModel.h"

// The six powers as they are in one play of a level, and the one that the player is aiming.
class PowersModel {
public:
    void setData();

    PowerModel* getPowerByName(std::string_view name);  // none before the first play
    PowerModel* getSelectedPower() { return getPowerByName(selected); }
    std::string_view selected;  // empty when there is none
    void tellOthers(const PowerModel& chosen);

private:
    std::vector<PowerModel> powers;
};

#pragma once
#include "base/player/PowerNames.h"

// From which highest level on the player has a power.
struct PowersLevel {
    // By the power's number; 0 for any other.
    static constexpr int getLevelByID(int id) {
        constexpr int LEVELS[] = {3, 9, 29, 14, 134, 97};
        return id >= 1 && id <= int(std::size(LEVELS)) ? LEVELS[id - 1] : 0;
    }
    static constexpr int getLevelByName(std::string_view name) { return getLevelByID(PowerNames::getPowerId(name)); }
    static constexpr bool isPowerValid(int level, std::string_view name) { return level >= getLevelByName(name); }
};

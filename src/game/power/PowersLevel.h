#pragma once
#include "base/player/PowerNames.h"

// From which highest level on the player has a power.
struct PowersLevel {
    static constexpr int getLevelByName(std::string_view name) {
        constexpr int LEVELS[] = {0, 3, 9, 29, 14, 134, 97};  // by the powers' numbers
        return LEVELS[PowerNames::getPowerId(name)];
    }
    static constexpr bool isPowerValid(int level, std::string_view name) { return level >= getLevelByName(name); }
};

#pragma once
#include "base/player/PowerNames.h"

struct PowerUtil {
    // The power that helps most with a goal; empty when none does.
    static constexpr std::string_view getPowerNameByGoalType(std::string_view goal) {
        for (const auto* const type : {"chars", "vogal", "consonant", "points", "blue_special", "green_special"}) {
            if (goal == type) return PowerNames::SPECIAL_PIECE;
        }
        for (const auto* const type : {"mutator", "boxes", "remove", "moss_over", "holes"}) {
            if (goal == type) return PowerNames::HAMMER;
        }
        return goal == "words" ? PowerNames::SHUFFLE : "";
    }
};

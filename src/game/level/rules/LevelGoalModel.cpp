/*
 * Reads one goal of a level file; without a "char" its letter is 0.
 */
#include "game/level/rules/LevelGoalModel.h"

#include <algorithm>

#include "base/config/LevelGoalType.h"
#include "runtime/core/Text.h"

void LevelGoalModel::deserialize(const Value& entry, const std::string& levelId) {
    type = entry["type"].toText();
    // Capped before the factor of 4 below, so that later multiplication by points still fits an
    // int.
    amount = std::min(entry["amount"].toInt(), 1000000);
    const auto only = entry["char"].toText();
    letter = only.empty() ? 0 : Text::upper(only)[0];

    const int level = Value(levelId).toInt();
    if (level > 70 && level < 600 && (type == LevelGoalType::BLUE_SPECIAL || type == LevelGoalType::GREEN_SPECIAL)) {
        type = LevelGoalType::CHARS;
        amount *= 4;
    }
}

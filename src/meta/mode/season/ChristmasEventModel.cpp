/*
 * Keeps the list of level records and derives the player's progress from it. References and
 * pointers to a record hold only until the list grows.
 */
#include "meta/mode/season/ChristmasEventModel.h"

#include <algorithm>

void ChristmasEventModel::deserialize(const Value& reply) {
    if (!levels) levels.emplace();
    for (const auto& record : reply["event_level"].list()) levels->emplace_back(record);
}

ChristmasEventLevelModel& ChristmasEventModel::addLevel(int levelId) {
    if (!levels) levels.emplace();
    return levels->emplace_back(Value::Object{{"level_id", levelId}});
}

ChristmasEventLevelModel* ChristmasEventModel::getLevelModel(int levelId) {
    if (!levels) return nullptr;
    const auto found = std::ranges::find(*levels, levelId, &ChristmasEventLevelModel::number);
    return found == levels->end() ? nullptr : &*found;
}

int ChristmasEventModel::getMaxLevel() const {
    if (!levels || levels->empty()) return 1;
    // Goes by the highest number, wherever it stands in the list: level 7 without a win gives 7,
    // with a win 8.
    const auto& highest = *std::ranges::max_element(*levels, {}, &ChristmasEventLevelModel::number);
    return highest.wins > 0 ? highest.number + 1 : highest.number;
}

int ChristmasEventModel::getCompleted() const {
    if (!levels || levels->empty()) return 0;
    const auto& last = levels->back();
    // A last record for level 20 gives 20 once won, but 19 after defeats alone.
    return last.wins > 0 ? last.number : last.number - 1;
}

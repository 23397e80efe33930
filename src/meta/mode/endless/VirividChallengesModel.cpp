/*
 * Keeps one endless run for each goal type and points currentChallenge at one of them, which holds
 * because a std::map doesn't move its entries when others are added.
 */
#include "meta/mode/endless/VirividChallengesModel.h"

#include "runtime/core/Text.h"
#include "runtime/value/Value.h"

void VirividChallengesModel::deserialize(const Value& list) {
    // Emptied along with the map, whose entry it would otherwise outlive.
    currentChallenge = nullptr;
    challenges.clear();
    for (const auto& record : list.list()) {
        const auto type = Text::split(record["type"].toText(), "_");
        // "endless_chars" gives the key "chars"; a type without an underscore is skipped.
        if (type.size() < 2) continue;
        auto& run = challenges[type[1]];
        run.deserialize(record);
        // The key overrules the goal_type that deserialize has just read.
        run.goalType = type[1];
    }
}

void VirividChallengesModel::addGoalType(const std::string& goalType) {
    currentType = goalType;
    currentChallenge = &challenges[goalType];
    *currentChallenge = {.goalType = goalType};
}

VirividChallengeModel* VirividChallengesModel::getChallengeByGoalType(std::string_view goalType) {
    const auto found = challenges.find(goalType);
    return found == challenges.end() ? nullptr : &found->second;
}

/*
 * Reads a level's results from the stored states and writes them back as they change. The keys are
 * made from the id, so that must be set before load or a setter runs.
 */
#include "game/level/rules/MobileLevelModel.h"

#include "engine/storage/States.h"
#include "runtime/core/Text.h"

void MobileLevelModel::load() {
    maxStars = States::getData(Text::join(States::LEVEL_STARS, id)).toInt();
    maxPoints = States::getData(Text::join(States::LEVEL_MAX_POINTS, id)).toInt();
    const auto unlocked = States::getData(Text::join(States::FRIENDS_REQUIREMENT_UNLOCKED, id));
    // One stored value sets both flags; anything but true leaves both off.
    hasFriendsRequirement = friendsRequirementUnlocked = unlocked == Value(true);
}

void MobileLevelModel::setMaxStars(int count) {
    if (count <= maxStars) return;
    LevelModel::setMaxStars(count);
    States::setData(Text::join(States::LEVEL_STARS, id), count);
}

void MobileLevelModel::refreshMaxPoints(int points) {
    LevelModel::refreshMaxPoints(points);
    // Stores the best after the base class has compared, not the points handed in.
    States::setData(Text::join(States::LEVEL_MAX_POINTS, id), maxPoints);
}

void MobileLevelModel::setFriendsRequirementUnlocked(bool unlocked) {
    LevelModel::setFriendsRequirementUnlocked(unlocked);
    States::setData(Text::join(States::FRIENDS_REQUIREMENT_UNLOCKED, id), unlocked);
}

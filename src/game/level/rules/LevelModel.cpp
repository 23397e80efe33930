/*
 * Holds a level's design together with the player's progress in it. deserializeDetails() takes the
 * design from the file and adapts the first levels, begin() starts an attempt with a given number
 * of moves, and during play words and tiles add to the goals until isGameOver() finds a reason to
 * stop. Obstacles are looked up by cell in the sorted list that the design built.
 */
#include "game/level/rules/LevelModel.h"

#include <algorithm>

#include "base/config/ABTestController.h"
#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/player/UserDataController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "runtime/core/Log.h"

void LevelModel::deserialize(const Value& entry) {
    id = entry["id"].toText();
    number = entry["number"].toInt();
    // Taken only while `stars` is negative, so reading the entry again doesn't replace stars that
    // are already set.
    if (stars < 0) setStars(entry["stars"].toInt());
    initialStars = stars;
}

void LevelModel::deserializeUserInitData(const Value& entry) {
    setMaxStars(std::clamp(entry["stars"].toInt(), 0, 3));
    const auto& unlocked = entry["friends_unlocked"];
    if (unlocked == Value(true) || unlocked == Value(1)) {
        setFriendsRequirementUnlocked(true);
        hasFriendsRequirement = true;
    }
}

bool LevelModel::deserializeDetails(const std::string& levelId, const Value& file) {
    try {
        // read() returns only a complete design, so a refused file leaves the former one
        // untouched. The assignment replaces just the LevelDesign part.
        static_cast<LevelDesign&>(*this) = read(levelId, file);
    } catch (const LevelError& error) {
        trace("[LEVEL] ", levelId, ": ", error.what());
        return false;
    }
    number = Value(levelId).toInt();
    if (challengeType == LevelChallengeType::PLAYS) {
        if (number == 1) {
            // Set after read(), so the first star still goes by the amount in the file.
            challengeValue = 5;
            vGoals.front().amount = 15;
        } else if (number >= 2 && number <= 10) {
            const auto group = ABTestController::getInstance().getTestGroup(ABKey::FTUX_2_TO_10);
            const bool isNew = UserDataController::getInstance().model.maxLevel < 5;
            // From 20 moves, group A gets 23, as does a new player in C; a new player in B gets
            // 99, everyone else keeps 20.
            if (group == "A" || (group == "C" && isNew)) challengeValue += 3;
            if (group == "B" && isNew) challengeValue = 99;
        }
    }
    challengeCurrentValue = challengeValue;
    return true;
}

bool LevelModel::isBoss() const { return LevelNumber::isBoss(number) && LevelMode::hasOwl(); }

void LevelModel::setStars(int count) {
    stars = count;
    if (stars > maxStars) setMaxStars(stars);
}

void LevelModel::begin(int moves) {
    // Resets the attempt and leaves the design alone. The values below follow it, so that the
    // reset can't take them back.
    static_cast<LevelAttempt&>(*this) = {};
    challengeCurrentValue = movesLeft = moves;
    stars = 0;
    resetGoalsProgres();
}

bool LevelModel::goalsAchieved() const {
    // The mode may settle the matter by itself; only without its answer do the goals decide. A
    // level without goals is not won, though all_of() would say so of an empty list.
    if (const auto isWon = LevelMode::isWon()) return *isWon;
    return !vGoals.empty() && std::all_of(vGoals.begin(), vGoals.end(), [](auto& goal) { return goal.isCompleted(); });
}

bool LevelModel::isGameOver() const { return challengeCurrentValue <= 0 || timerEnded || bombExploded || quitLevel || goalsAchieved(); }

bool LevelModel::isWordUsed(std::string_view word) const { return std::find(usedWords.begin(), usedWords.end(), word) != usedWords.end(); }

LevelGoalModel* LevelModel::getGoalByType(std::string_view type, char letter) {
    for (auto& goal : vGoals) {
        // A goal without a letter takes any. The first match is returned even when it is already
        // completed.
        if (goal.type == type && (!goal.letter || goal.letter == letter)) return &goal;
    }
    return nullptr;
}

bool LevelModel::hasGoal(std::string_view type) const {
    return std::any_of(vGoals.begin(), vGoals.end(), [&](auto& goal) { return goal.type == type; });
}

LevelGoalModel* LevelModel::addProgressToGoalByType(std::string_view type, int amount, char letter) {
    auto* const goal = getGoalByType(type, letter);
    if (goal) goal->addCurrent(amount);
    return goal;
}

void LevelModel::resetGoalsProgres() {
    for (auto& goal : vGoals) goal.resetCurrent();
    clearUsedWords();
}

bool LevelModel::hasHatGoal() const { return hasGoal(LevelGoalType::HOLES); }

bool LevelModel::hasHatGoalCompletedWithThereshold(int more) {
    const auto* const goal = getGoalByType(LevelGoalType::HOLES);
    return goal && goal->isCompletedWithThereshold(more);
}

std::string LevelModel::getGoalProgressString() const {
    if (vGoals.empty()) return "No goals";
    std::string text;
    // Two goals read "|3/10||0/5|".
    for (const auto& goal : vGoals) text += Text::join("|", goal.current, "/", goal.amount, "|");
    return text;
}

std::span<LevelObstacleModel> LevelModel::obstaclesAt(Cell grid) {
    const auto place = [](Cell cell) { return std::pair(cell.y, cell.x); };
    // Relies on the order by row, then column, in which the layout was read: column 8 of row 0
    // comes before column 0 of row 1. The span is good only until `vObstacleModel` grows or
    // shrinks.
    const auto begin = std::lower_bound(vObstacleModel.begin(), vObstacleModel.end(), grid,
                                        [&](auto& obstacle, Cell cell) { return place(obstacle.grid) < place(cell); });
    auto end = begin;
    while (end != vObstacleModel.end() && end->grid == grid) end++;
    return {begin, end};
}

LevelObstacleModel* LevelModel::getFirstStationaryObstacleByGrid(Cell grid) {
    LevelObstacleModel* found = nullptr;
    for (auto& obstacle : obstaclesAt(grid)) {
        if (obstacle.destroyed) continue;
        // Moss over the tile goes before moss on the ground. Ice and conveyors are passed over, so
        // a cell with only these gives null.
        if (obstacle.type == LevelGoalType::MOSS_OVER) return &obstacle;
        if (obstacle.type == LevelGoalType::MOSS) found = &obstacle;
    }
    return found;
}

std::vector<LevelObstacleModel*> LevelModel::getStationaryObstaclesByGrid(Cell grid) {
    std::vector<LevelObstacleModel*> live;
    for (auto& obstacle : obstaclesAt(grid)) {
        if (!obstacle.destroyed) live.push_back(&obstacle);
    }
    return live;
}

void LevelModel::eraseObstacles() {
    for (auto& obstacle : vObstacleModel) {
        // Nothing is removed: each obstacle comes back at its full level.
        obstacle.destroyed = false;
        obstacle.level = obstacle.maxLevel;
    }
}

bool LevelModel::hasBombs() const {
    for (const auto& line : vvLayout) {
        for (const auto& cell : line) {
            if (cell.code[0] == 'n') return true;
        }
    }
    return false;
}

std::vector<LevelFriendModel> LevelModel::getFriendsHelpedSinceLastLogin() const {
    std::vector<LevelFriendModel> helpers;
    std::copy_if(vLevelFriendModel.begin(), vLevelFriendModel.end(), std::back_inserter(helpers),
                 [](auto& helper) { return helper.helpedThisSection; });
    return helpers;
}

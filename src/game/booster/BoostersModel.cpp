/*
 * Holds the boosters, picks the three that belong to a level, and carries the player's choice into
 * it. The item views set isActive; isBoosterOk then makes sure that each chosen one is owned, and
 * executeBoosters applies them to the board and takes one of each from the inventory. These steps
 * go through getBoostersByLevel, so an active booster outside the level's three is neither bought
 * nor used. The flags stay set after use until letGo or a new item view clears them.
 */
#include "game/booster/BoostersModel.h"

#include <algorithm>

#include "base/language/LanguageKey.h"
#include "base/player/BoosterNames.h"
#include "base/player/UserDataController.h"
#include "game/booster/BoosterController.h"
#include "game/booster/BoosterUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "meta/social/friend/FacebookRequestController.h"

void BoostersModel::setData() {
    using namespace BoosterNames;
    constexpr BoosterModel::Data ALL[] = {
        {EXTRA_MOVES, LanguageKey::BOOSTER_DESCRIPTION_MOVES, 450, 20, 2},
        {EXTRA_TIME, LanguageKey::BOOSTER_DESCRIPTION_TIME_RMW, 450, 26, 3},
        {EXTRA_BOMB_MOVES, LanguageKey::BOOSTER_DESCRIPTION_BOMB, 500, 211, 6},
        {EXTRA_BLUE_PIECES, LanguageKey::BOOSTER_DESCRIPTION_BLUE, 750, 38, 5},
        {EXTRA_GREEN_PIECES, LanguageKey::BOOSTER_DESCRIPTION_GREEN, 850, 55, 4},
    };
    // Filled only once: getBoosterByName hands out pointers into this list and item views keep
    // references to its elements, which further growth could break.
    if (!boosters.empty()) return;
    for (const auto& data : ALL) boosters.emplace_back(data);
}

BoosterModel* BoostersModel::getBoosterByName(std::string_view name) {
    // Makes the lookup work even before init. An unknown name gives null.
    setData();
    const auto found = std::find_if(boosters.begin(), boosters.end(), [&](auto& booster) { return booster.name == name; });
    return found == boosters.end() ? nullptr : &*found;
}

std::array<BoosterModel*, 3> BoostersModel::getBoostersByLevel(const LevelModel& level) {
    using namespace BoosterNames;
    const bool hasBombs = level.hasBombs();
    // Green takes the second place only on bomb levels from its own level, 55, on. Level 60 with
    // bombs offers green and bomb moves, level 40 with bombs blue and bomb moves, and a level
    // without bombs blue and green. So no booster comes up twice.
    const bool isGreen = hasBombs && level.number >= getBoosterByName(EXTRA_GREEN_PIECES)->level;
    return {getBoosterByName(level.challengeType == LevelChallengeType::TIME ? EXTRA_TIME : EXTRA_MOVES),
            getBoosterByName(isGreen ? EXTRA_GREEN_PIECES : EXTRA_BLUE_PIECES),
            getBoosterByName(hasBombs ? EXTRA_BOMB_MOVES : EXTRA_GREEN_PIECES)};
}

bool BoostersModel::isAnyBoosterActive() const { return std::ranges::any_of(boosters, &BoosterModel::isActive); }

void BoostersModel::letGo() {
    for (auto& booster : boosters) booster.isActive = false;
}

bool BoostersModel::isBoosterOk(const LevelModel& level) {
    std::vector<BoosterModel*> missing;
    int cost = 0;
    for (auto* const booster : getBoostersByLevel(level)) {
        // Only what is chosen but not owned has to be bought.
        if (!booster->isActive || booster->amount() > 0) continue;
        missing.push_back(booster);
        cost += booster->cost;
    }
    if (missing.empty()) return true;
    // The sum is checked in one go, so the missing boosters are bought together or not at all:
    // blue and green come to 750 + 850 = 1600. The reason names only the last of them.
    if (!UserDataController::getInstance().canBuy(cost, true, {.reason = missing.back()->name, .level = level.number})) {
        BoosterController::getInstance().showWarning(cost);
        return false;
    }
    // Only now, after the whole sum was granted, does the inventory change.
    for (auto* const booster : missing) booster->changeAmount(1);
    return true;
}

void BoostersModel::executeBoosters(LevelView& board) {
    if (LevelController::getInstance().isLevelEnded) return;  // they would be used up for nothing
    for (auto* const booster : getBoostersByLevel(*board.model)) {
        // Asked again here, because isActive alone does not say that the booster is unlocked or
        // still owned.
        if (!booster->isActive || !booster->isUnlocked() || booster->amount() <= 0) continue;
        BoosterUtil::execute(booster->name, board);
        // The count drops at once, while the effect's steps are still waiting to run.
        booster->changeAmount(-1);
        FacebookRequestController::getInstance().sendBoosterUse(booster->name, board.model->id);
    }
}

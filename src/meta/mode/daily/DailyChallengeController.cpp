/*
 * Leads the player through the day's stages, from the map to the prize. The current stage is held
 * in DailyChallengeUtil and stored in its cookie, while a prize that has been won is held in
 * Ledger under one id until collectPrize pays it. Both outlast the window, which is made anew for
 * each stage and reads them when it is made.
 */
#include "meta/mode/daily/DailyChallengeController.h"

#include "base/config/ABTestController.h"
#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelMode.h"
#include "base/player/Ledger.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "meta/map/AssetController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/daily/DailyChallengeView.h"

namespace {

constexpr std::string_view PRIZE_ID = "daily_challenge";
constexpr int PRIZE_GOLD = 100;

// From Sunday on.
constexpr std::string_view POWER_OF_THE_DAY[] = {
    PowerNames::SHUFFLE,       PowerNames::SPECIAL_PIECE, PowerNames::HAMMER, PowerNames::SHUFFLE,
    PowerNames::SPECIAL_PIECE, PowerNames::SHUFFLE,       PowerNames::HAMMER,
};

}

// A prize that was not collected waits, also until another day.
bool DailyChallengeController::updateStage() {
    if (UserDataController::getInstance().model.maxLevel < FIRST_LEVEL) return false;
    DailyChallengeUtil::updateCurrentLevelFromCookie();
    if (!Ledger::getOwed(PRIZE_ID)) return DailyChallengeUtil::currentLevel < 3;
    // A prize that is owed outweighs the stored stage, so the window opens as finished.
    DailyChallengeUtil::currentLevel = DailyChallengeUtil::FINISHED;
    return true;
}

void DailyChallengeController::enter() {
    AssetController::getInstance().loadFile("daily_challenge.png", BACKGROUND);
    LevelMode::enter(LevelMode::daily);
    ModeUtil::showGameScreen();
}

void DailyChallengeController::loadAndShow() {
    // Unless the old window was being closed by the player, its destroy doesn't call the map, and
    // the new one simply takes its place.
    if (view) view->destroy();
    LevelResultController::getInstance().destroyResult();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    view = make<DailyChallengeView>();
}

void DailyChallengeController::winStage() {
    DailyChallengeUtil::sendDailyChallengeAnalyticsData("CHALLENGE_WIN");
    DailyChallengeUtil::saveLevelToCookie(DailyChallengeUtil::currentLevel + 1);
    if (DailyChallengeUtil::currentLevel == DailyChallengeUtil::FINISHED) Ledger::owe(PRIZE_ID, getPrize(), Ledger::KEEP);
}

void DailyChallengeController::giveUpStage() {
    MobileMapScreen::disable();  // until the next level, or the map
    LevelController::getInstance().destroy();
    DailyChallengeUtil::saveLevelToCookie(1);
    DailyChallengeUtil::updateCurrentLevelFromCookie();  // a new try is today's, also after midnight
    // The stage has been set back by now, so the window made after two seconds already shows the
    // new try.
    delayedCall(2, {this, &DailyChallengeController::loadAndShow});
}

Prize DailyChallengeController::getPrize() {
    // An owed prize comes back as it was put together, so neither a new weekday nor another test
    // group changes it.
    if (const auto waiting = Ledger::getOwed(PRIZE_ID)) return *waiting;
    const auto group = ABTestController::getInstance().getTestGroup("NewDailyChallengeTest");
    Prize prize{.gold = group == "B" ? 0 : PRIZE_GOLD, .reason = "daily_reward"};
    // Group B gets three powers and no gold, group C the three powers and 100 gold. Everybody else
    // gets 100 gold and the weekday's power: weekday 2, a Tuesday, gives the hammer.
    if (group == "B" || group == "C") {
        for (const auto power : {PowerNames::SHUFFLE, PowerNames::HAMMER, PowerNames::SPECIAL_PIECE}) prize.items.emplace(power, 1);
    } else {
        prize.items.emplace(POWER_OF_THE_DAY[DailyChallengeUtil::getDay().weekday], 1);
    }
    return prize;
}

void DailyChallengeController::collectPrize() {
    // Paid before the stage is read again, so that updateStage finds no debt that would set it
    // back to FINISHED.
    Ledger::pay(PRIZE_ID);
    DailyChallengeUtil::updateCurrentLevelFromCookie();  // it may have been an earlier day's
}

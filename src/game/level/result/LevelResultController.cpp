#include "game/level/result/LevelResultController.h"

#include "app/analytics/AppsFlyerController.h"
#include "app/analytics/GameAnalyticsController.h"
#include "app/analytics/MixpanelController.h"
#include "data/RankingGlobal.h"
#include "data/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/loading/ConnectionCheckerController.h"
#include "engine/util/NumberUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/display/LevelResultWinView.h"
#include "game/level/display/MobileLevelDataView.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/Coins.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/result/LevelResultContinueView.h"
#include "game/level/result/MobileLevelResultView.h"
#include "game/level/rules/LevelGlobal.h"
#include "game/word/WordsMetricController.h"
#include "map/MapController.h"
#include "net/GameRequestController.h"
#include "runtime/time/Calls.h"
#include "ui/UserInterfaceEvent.h"

namespace {

LevelController& levels() { return LevelController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }

// In the top bar; the player has it already.
void showChange(std::string_view what, int difference) {
    EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, what, difference));
}

}

std::function<void()> LevelResultController::createContinue = [] {
    auto& offer = getInstance().continueView;
    offer = make<LevelResultContinueView>(levels().currLevelModel, LevelResultContinueData::getCostValue(),
                                          CallbackWith<bool>{&levels(), &LevelController::continueGame});
};

void LevelResultController::init(const Ref<LevelModel>& ended) {
    level = ended;
    delayedCall(1, {this, &LevelResultController::showMessage});
}

void LevelResultController::showMessage() {
    if (level->goalsAchieved()) {
        make<LevelResultWinView>(Callback{this, &LevelResultController::onWinShown});
    } else {
        leaveBoard();
    }
}

void LevelResultController::onWinShown() {
    const bool hasBonus = !levels().isEndless && !LevelGlobal::isDailyChallenge && !LevelGlobal::isVersus;
    if (hasBonus && levels().view) {
        levels().view->checkExtra({this, &LevelResultController::leaveBoard});
    } else {
        leaveBoard();
    }
}

void LevelResultController::leaveBoard() {
    levels().destroy();
    delayedCall(2, {this, &LevelResultController::showResult});
}

// Somebody who is logged in first hears that the server can't be told.
void LevelResultController::showResult() {
    if (RankingGlobal::hasFacebookData && !DeviceNetController::getInstance().hasInternet()) {
        ConnectionCheckerController::getInstance().showView(true, {this, &LevelResultController::keepResult});
    } else {
        keepResult();
    }
}

void LevelResultController::keepResult() {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    level->wasLost = !level->goalsAchieved();
    LevelResultContinueData::cont = 0;
    if (LevelGlobal::isNewDailyChallenge || LevelGlobal::isVersus || levels().isEndless) return;  // they end in windows of their own

    if (level->wasLost) {
        showChange(UserInterfaceType::HEART, -1);  // the one that the level has taken
    } else {
        syncWithServer();
        trackWin();
    }
    UserDataController::getInstance().saveLastAction(level->number, level->wasLost ? UserLastAction::LOST : UserLastAction::COMPLETE);
    auto& server = GameRequestController::getInstance();
    const auto number = Value(level->id).toInt();
    server.saveRecord(number, level->wasLost, LevelAlmostWinUtil::isAlmostWin);
    server.saveLevelLog(number, level->wasLost, LevelAlmostWinUtil::isAlmostWin);
    createResult();
}

void LevelResultController::syncWithServer() {
    GameRequestController::getInstance().syncLevelResults({.levelId = level->id,
                                                           .sectionId = MapController::getInstance().model.currentSectionID,
                                                           .number = std::to_string(level->number),
                                                           .points = level->currentPoints,
                                                           .stars = level->maxStars,
                                                           .maxLevel = std::to_string(player().maxLevel),
                                                           .lastPlayedLevel = level->id});
    WordsMetricController::getInstance().send();
}

void LevelResultController::trackWin() {
    const int gold = LevelGlobal::isChristmas ? 0 : Coins::getStarBonus(level->initialStars, level->stars);
    if (gold > 0) {  // it is seen to come when the first star does
        constexpr double FIRST_STAR = 1.6;
        delayedCall(FIRST_STAR, {this, [gold] { showChange(UserInterfaceType::GOLD, gold); }});
    }
    auto& analytics = GameAnalyticsController::getInstance();
    analytics.trackResourceEvent(gold, "Source", "GoldBars", "LevelComplete", level->id);
    analytics.trackProgressionEvent("Complete", "Level_" + NumberUtil::getTextByNumber(level->number, 100), level->currentPoints);

    static constexpr std::pair<int, std::string_view> FIRST_TIMES[] = {{2, AppsFlyerEventData::LEVEL_001_COMPLETE},
                                                                       {7, AppsFlyerEventData::LEVEL_006_COMPLETE},
                                                                       {11, AppsFlyerEventData::LEVEL_010_COMPLETE},
                                                                       {21, AppsFlyerEventData::LEVEL_020_COMPLETE}};
    for (const auto& [maxLevel, event] : FIRST_TIMES) {
        if (player().maxLevel == maxLevel) AppsFlyerController::getInstance().trackEvent(event, "", true);
    }
}

void LevelResultController::createResult() {
    auto& analytics = MixpanelController::getInstance();
    analytics.endLevel({.level = *level,
                        .result = !level->wasLost    ? "win"
                                  : level->quitLevel ? "quit"
                                                     : "lose",
                        .stars = level->stars,
                        .points = level->currentPoints,
                        .words = Value::List(level->usedWords.begin(), level->usedWords.end()),
                        .continues = levels().continueUse,
                        .movesLeft = level->challengeCurrentValue});
    analytics.updateMaxLevel(player().maxLevel);
    destroyResult();
    black = make<Backdrop>(0.4);
    view = make<MobileLevelResultView>(level);
}

void LevelResultController::destroyResult() {
    if (const auto data = std::exchange(levels().data, nullptr)) data->destroy();
    if (const auto open = std::exchange(view, nullptr)) open->destroy();
    if (const auto dark = std::exchange(black, nullptr)) dark->destroy();
}

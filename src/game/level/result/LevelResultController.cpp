/*
 * Takes a level from its end to the result card. After init, a win shows its message and bonus,
 * the board leaves, and keepResult records the outcome before createResult opens the card. Each
 * stage starts the next by a delayed call or a callback, and the ended level is held here because
 * the board's controller is torn down on the way. Modes with a result of their own branch off
 * before anything is recorded here. destroyResult lets go of the card and all that was held for
 * it.
 */
#include "game/level/result/LevelResultController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/GameState.h"
#include "base/config/LevelMode.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/GlobalDebugData.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/device/DeviceNetController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/ObjectAttributeListUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobileLevelBackGround.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/display/LevelResultWinView.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelTracking.h"
#include "game/level/flow/LevelUtil.h"
#include "game/level/result/Coins.h"
#include "game/level/result/LevelResultContinueView.h"
#include "game/level/result/MobileLevelResultView.h"
#include "game/word/WordsMetricController.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/AssetController.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionManager.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/daily/DailyChallengeContinueView.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/store/StoreController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/device/Memory.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"

namespace {

LevelController& levels() { return LevelController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }

// In the room that the board has left.
void readMapAhead() {
    Memory::trim();
    SectionManager::getInstance().readAhead(player().prevLevel);
}

// What was opened while the board was leaving would lie beneath the result, and stay for the next level.
void closeBarWindows() {
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->hideSettings();
    if (auto& store = StoreController::getInstance(); store.isGoldOpen) store.hide();
    ConnectionCheckerController::getInstance().hideView();  // of a purchase without a network
    if (auto& lives = HeartsOverController::getInstance(); lives.view) {
        lives.isShowCross = false;
        lives.hide();
    }
}

// In the top bar; the player has it already.
void showChange(std::string_view what, int difference) {
    EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, what, difference));
}

}

void LevelResultController::createContinue(const CallbackWith<bool>& callback, int cost, bool isDailyChallenge) {
    // The hook replaces the whole offer: no window is made, and the callback is not called from
    // here.
    if (onOfferToRobot) return onOfferToRobot();
    // Must come before the view is made, because its constructor writes this price on the button.
    LevelUtil::CONTINUE_COST = cost;
    const auto& lost = levels().currLevelModel;
    continueView = isDailyChallenge ? make<DailyChallengeContinueView>(lost, callback) : make<LevelResultContinueView>(lost, callback);
}

void LevelResultController::init(const Ref<LevelModel>& ended, bool isShowMessage) {
    level = ended;
    if (!LevelMode::hasOwnResult()) {
        auto& assets = AssetController::getInstance();
        // Held from now until destroyResult, so that the card finds its pictures ready after the
        // board has gone.
        pictures = assets.holdResult();
        ImageUtil::sendAhead(assets.getTexture("LevelResultBackground.png"));
    }
    // Without the message the level goes to its result by waitForScore, and the bonus of
    // onWinShown is passed over.
    delayedCall(1, {this, isShowMessage ? &LevelResultController::showMessage : &LevelResultController::waitForScore});
}

void LevelResultController::showMessage() {
    if (!level->wasLost) {
        make<LevelResultWinView>(Callback{this, &LevelResultController::onWinShown});
    } else {
        leaveBoard();
    }
}

void LevelResultController::waitForScore() {
    const auto finish = [this] {
        // Board and result change over in one step here, after the wait; leaveBoard removes the
        // board first and then waits.
        levels().destroy();
        showResult();
    };
    delayedCall(2, {this, finish});
}

void LevelResultController::onWinShown() {
    if (LevelMode::hasBonus() && levels().view) {
        // The bonus is played on the board, so the board may leave only when checkExtra calls
        // back. Its points are in the level by the time keepResult reads them.
        levels().view->checkExtra({this, &LevelResultController::leaveBoard});
    } else {
        leaveBoard();
    }
}

void LevelResultController::leaveBoard() {
    levels().destroy();
    delayedCall(2, {this, &LevelResultController::showResult});
}

// Somebody who is logged in first hears that the server can't be told. Of a daily stage there is nothing to tell.
void LevelResultController::showResult() {
    if (RankingGlobal::hasFacebookData && !LevelMode::is(LevelMode::daily) && !DeviceNetController::getInstance().hasInternet()) {
        // This only informs the player: keepResult is the callback of the window, so the result is
        // recorded without a network too.
        ConnectionCheckerController::getInstance().showView(true, {this, &LevelResultController::keepResult});
    } else {
        keepResult();
    }
}

void LevelResultController::keepResult() {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    // After the unlock and before any result is made, so that each of the ways out below starts
    // without old windows.
    closeBarWindows();
    // A local test goes straight to the next game; nothing is tracked or saved.
    if (GameState::isLocalTest()) return GameController::getInstance().initGame();
    if (LevelMode::hasOwnResult()) {
        // Read at once here, whereas the ordinary result waits until its card has been made.
        readMapAhead();
        return SideModes::showOwnResult(*level);
    }
    GameController::getInstance().letGoOfPictures();

    if (level->wasLost) {
        showChange(UserInterfaceType::HEART, -1);  // the one that the level has taken
    } else {
        // Has to come before the tracking and keepMapResult, which both report from this model.
        level->refreshMaxPoints(level->currentPoints);  // with the bonus
        WordsMetricController::getInstance().send();
        LevelTracking::trackLevelWin(*level);
    }
    // In modes that don't count on the map the card still appears, but no record, last action or
    // ranking is written.
    if (LevelMode::countsOnMap()) keepMapResult();
    createResult();
}

void LevelResultController::keepMapResult() {
    if (!level->wasLost) {
        saveLevel(*level);
        // The stars' bonus is over at this point, and Coins::OWED is kept in the Ledger no longer
        // than that.
        Ledger::pay(Coins::OWED, false);
        showStarGold();
        // A level without a loaded ranking gives null and is passed over.
        if (auto* const ranking = RankingController::getInstance().getRankinByLevelID(level->id))
            ranking->updateMainUserPoints(player().id, level->currentPoints);
    }
    // From here on wins and losses are treated alike; both leave a last action, a record and a log
    // entry.
    UserDataController::getInstance().saveLastAction(level->number, level->wasLost ? UserLastAction::LOST : UserLastAction::COMPLETE);
    auto& server = GameRequestController::getInstance();
    const auto number = Value(level->id).toInt();
    server.saveRecord(number, level->wasLost, LevelAlmostWinUtil::isAlmostWin);
    server.saveLevelLog(number, level->wasLost, LevelAlmostWinUtil::isAlmostWin);
}

void LevelResultController::saveLevel(const LevelModel& won) {
    // Sends the points of this attempt but maxStars for the stars. The answer is only looked at
    // for the log, and the card does not wait for it.
    GameRequestController::getInstance().syncLevelResults({.levelId = won.id,
                                                           .sectionId = MapController::getInstance().model.currentSectionID,
                                                           .number = std::to_string(won.number),
                                                           .points = won.currentPoints,
                                                           .stars = won.maxStars,
                                                           .maxLevel = std::to_string(player().maxLevel),
                                                           .lastPlayedLevel = won.id},
                                                          {this, &LevelResultController::onLevelDataSaved});
}

void LevelResultController::onLevelDataSaved(const Value& reply) {
    const auto report = [](const std::string& what) { GlobalDebugData::logForAllUsers("[FLASH][DATA ERROR] On Level data " + what); };
    // Nothing further can be read from an empty reply. The reports below don't exclude each other,
    // so one reply may cause several.
    if (reply.isNull()) return report("saved is null");
    if (reply.isText()) report("saved is string " + reply.toText());
    if (!reply.has("saved")) report("not saved " + ObjectAttributeListUtil::listToString(reply));
    if (reply.has("error")) report("not saved Error _ reset" + ObjectAttributeListUtil::listToString(reply));
}

void LevelResultController::showStarGold() {
    constexpr double FIRST_BAR_ARRIVES = 1.6;
    // Pays the new stars only: going from 1 to 3 gives 8 + 15 = 23, and a repeat with no more
    // stars gives 0.
    const int gold = Coins::getStarBonus(level->initialStars, level->stars);
    // Kept in goldToShow so that destroyResult can stop it if the card closes before the first bar
    // arrives.
    if (gold > 0) goldToShow = delayedCall(FIRST_BAR_ARRIVES, {this, [gold] { showChange(UserInterfaceType::GOLD, gold); }});
    // Sent for every win, also with an amount of 0.
    GameAnalyticsController::getInstance().trackResourceEvent(gold, "Source", "GoldBars", "LevelComplete", level->id);
}

void LevelResultController::createResult() {
    auto& analytics = MixpanelController::getInstance();
    analytics.endLevel({.level = LevelTracking::describe(*level),
                        .result = !level->wasLost    ? "win"
                                  : level->quitLevel ? "quit"
                                                     : "lose",
                        .stars = level->stars,
                        .points = level->currentPoints,
                        .words = Value::List(level->usedWords.begin(), level->usedWords.end()),
                        .continues = level->continueUse,
                        .movesLeft = level->movesLeft});
    analytics.updateMaxLevel(player().maxLevel);
    // The level's data goes before the card is made. The model itself stays, as this controller
    // holds it.
    destroyData();
    createBlack();
    MobileMapScreen::disable();  // a lesson that went with the board has lifted the lock
    view = make<MobileLevelResultView>(level);
    delayedCall(0.1, {view, readMapAhead});  // when the card has let go of the board's pictures, too
}

void LevelResultController::createBlack() {
    // One dark layer is enough; a second call must not lay another over it and lose the pointer to
    // the first.
    if (black) return;
    black = make<Quad>(Stage::get().area, 0, 0.4);
    // It covers the whole stage, so it must let touches pass.
    black->touchable = false;
    black->alpha = 0;
    MobileLevelBackGround::addImageOverBG(black);
    tween(black, 1).to(Prop::alpha, 1).ease(Ease::quintIn);
}

void LevelResultController::destroyData() {
    // The pointer is cleared before the object is destroyed, so a call that comes back in the
    // meantime finds none. That also lets both createResult and destroyResult call this.
    if (const auto data = std::exchange(levels().data, nullptr)) data->destroy();
}

void LevelResultController::destroyResult() {
    destroyData();
    if (const auto open = std::exchange(view, nullptr)) open->destroy();
    if (const auto dark = std::exchange(black, nullptr)) dark->destroy();
    // Only after the card, which may still be showing them, has been destroyed.
    pictures = nullptr;
    // Stopped before the bar is refreshed: the refresh shows the player's full gold, and a late
    // call would announce the gain on top of it.
    goldToShow.cancel();
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshData();
}

void LevelResultController::refreshContinuerTimer() {
    // The offer may have been decided while the store was open; decide then has cleared the
    // pointer and there is nothing to resume.
    if (continueView) continueView->pauseTimer = false;
}

/*
 * Opens and closes the one window that sells lives. loadAndShow() notes the player's state in
 * HeartGlobal, and show() works out from it how many lives to offer. hide() may follow up with a
 * suggestion for another game.
 */
#include "meta/heart/HeartsOverController.h"

#include "base/config/GameState.h"
#include "base/player/UserDataController.h"
#include "engine/log/AnalyticsController.h"
#include "meta/heart/HeartGlobal.h"
#include "meta/heart/HeartPlayGameView.h"
#include "meta/heart/HeartTimer.h"
#include "meta/heart/HeartsOverView.h"
#include "meta/store/StoreController.h"

void HeartsOverController::loadAndShow() {
    AnalyticsController::getInstance().trackPageview("heart_store/");
    const auto& player = UserDataController::getInstance().model;
    HeartGlobal::PURCHASE = GameState::isPurchaseEnabled();
    HeartGlobal::LIVES = HeartTimer::countLives();
    HeartGlobal::COINS = player.coins;
    show();
}

void HeartsOverController::show() {
    const int missing = UserDataController::MAX_HEARTS - HeartGlobal::LIVES;
    // Were MAX_HEARTS 5, LIVES at 3 would offer 2, and at 5 nothing opens.
    if (missing <= 0) return;
    if (auto& store = StoreController::getInstance(); store.isGoldOpen) store.hide();  // this window leads there again, if need be
    if (!view) view = make<HeartsOverView>(missing);
}

void HeartsOverController::hide() {
    if (!view) return;
    // `view` is emptied first, so a hide() called while the window closes returns at once.
    std::exchange(view, nullptr)->hide();
    const bool isStuck = UserDataController::getInstance().model.hearts.amount <= 0 && !StoreController::getInstance().isGoldOpen;
    // The flag goes back to true at each closing, so setting it to false skips the suggestion just
    // once.
    if (std::exchange(isShowCross, true) && isStuck) make<HeartPlayGameView>();
}

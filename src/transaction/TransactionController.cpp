/*
 * Listens for requests to pay with gold and answers them by an event. A request for lives is cut
 * to what still fits and goes to buyHearts, which checks the price, adds the lives and reports the
 * purchase. COMPLETE follows when that works or when no life is lacking. Other kinds of request
 * end in a gold warning and DENIED. Requests are heard once init has run.
 */
#include "transaction/TransactionController.h"

#include "app/analytics/GameAnalyticsController.h"
#include "data/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/flow/LevelController.h"
#include "language/LanguageData.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "transaction/TransactionEvent.h"
#include "transaction/TransactionWarning.h"

// Out of "Choose boosters:".
static std::string getBoosterLabel() {
    const auto words = Text::split(LanguageData::localize(LanguageKey::BOOSTER_HELP), " ");
    // The last word "boosters:" becomes "booster"; a translation without "s:" in its last word
    // keeps that word whole.
    return Text::replace(words.back(), "s:", "");
}

void TransactionController::init() {
    EventBroadcaster::addEventListener(TransactionEvent::REQUEST, this, &TransactionController::onTransactionRequest);
}

void TransactionController::onTransactionRequest(const TransactionEvent& event) {
    const auto type = event.transactionType;
    if (type == Transaction::HEARTS) {
        // One may have come back by itself since the player was shown the price.
        const int lives = std::min(event.value, UserDataController::MAX_HEARTS - UserDataController::getInstance().model.hearts.amount);
        // With lives already full, nothing is charged and the request still counts as complete. If
        // 3 were asked for and 2 are lacking, 2 are priced and bought.
        if (lives <= 0 || buyHearts(lives)) return EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::COMPLETE));
        TransactionWarning::addGoldWarning(Transaction::getHeartsPrice(lives), "hearts");
    } else if (type == Transaction::COINS_FOR_BOOSTER) {
        TransactionWarning::addGoldWarning(event.value, "power", getBoosterLabel());
    } else {
        TransactionWarning::addGoldWarning(event.value, type == Transaction::NEW_CHANCE ? "continue" : "power", event.label);
    }
    delayedCall(0, {this, [] { EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::DENIED)); }});
}

bool TransactionController::buyHearts(int lives) {
    auto& player = UserDataController::getInstance();
    const int price = Transaction::getHeartsPrice(lives), maxLevel = player.model.maxLevel;
    const auto& played = LevelController::getInstance().currLevelModel;
    // The reason names the highest level, while .level is the level being played, if there is one.
    const CoinsChange change{.reason = Text::join(Transaction::HEARTS, "_level_", maxLevel), .level = played ? played->number : maxLevel};
    // A refusal has to leave here, before lives are added and a purchase is tracked.
    if (!player.canBuy(price, true, change)) return false;
    player.changeHeartsAmount(lives, true, true);
    auto& analytics = GameAnalyticsController::getInstance();
    analytics.trackDesignEvent("HeartsWindow:Buy");
    analytics.trackResourceEvent(price, "Sink", "GoldBars", "Purchase", "Lives");
    return true;
}

#include "meta/store/transaction/TransactionController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/flow/LevelController.h"
#include "meta/store/StoreData.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

// Out of "Choose boosters:".
static std::string getBoosterLabel() {
    const auto words = Text::split(LanguageData::localize(LanguageKey::BOOSTER_HELP), " ");
    return Text::replace(words.back(), "s:", "");
}

static void answer(std::string_view outcome) {
    StoreData::transactionType.clear();
    EventBroadcaster::broadcastEvent(TransactionEvent(outcome));
}

void TransactionController::init() {
    EventBroadcaster::addEventListener(TransactionEvent::REQUEST, this, &TransactionController::onTransactionRequest);
}

void TransactionController::onTransactionRequest(const TransactionEvent& event) {
    const auto type = event.transactionType;
    StoreData::transactionType = type;
    if (!event.transactionContext.empty()) StoreData::transactionReason = event.transactionContext;
    if (type == Transaction::HEARTS) {
        // One may have come back by itself since the player was shown the price.
        const int held = UserDataController::getInstance().model.hearts.amount + LevelController::getInstance().holdsLife;
        const int lives = StoreData::heartsValue = std::min(event.value, UserDataController::MAX_HEARTS - held);
        if (lives <= 0 || buyHearts(lives)) return answer(TransactionEvent::COMPLETE);
        TransactionWarning::addGoldWarning(Transaction::getHeartsPrice(lives), "hearts");
    } else if (type == Transaction::COINS_FOR_BOOSTER) {
        TransactionWarning::addGoldWarning(event.value, "power", getBoosterLabel());
    } else {
        TransactionWarning::addGoldWarning(event.value, type == Transaction::NEW_CHANCE ? "continue" : "power", event.label);
    }
    delayedCall(0, {this, [] { answer(TransactionEvent::DENIED); }});
}

bool TransactionController::buyHearts(int lives) {
    auto& player = UserDataController::getInstance();
    const int price = Transaction::getHeartsPrice(lives), maxLevel = player.model.maxLevel;
    const auto& played = LevelController::getInstance().currLevelModel;
    if (StoreData::transactionOrigin.empty()) StoreData::transactionOrigin = Transaction::HEARTS;
    StoreData::transactionReason = Text::join("_level_", maxLevel);
    const CoinsChange change{.reason = Text::join(Transaction::HEARTS, StoreData::transactionReason),
                             .level = played ? played->number : maxLevel};
    if (!player.canBuy(price, true, change)) return false;
    player.changeHeartsAmount(lives, true, true);
    auto& analytics = GameAnalyticsController::getInstance();
    analytics.trackDesignEvent("HeartsWindow:Buy");
    analytics.trackResourceEvent(price, "Sink", "GoldBars", "Purchase", "Lives");
    return true;
}

#include "transaction/TransactionController.h"

#include "app/analytics/GameAnalyticsController.h"
#include "data/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "runtime/time/Calls.h"
#include "transaction/TransactionEvent.h"

void TransactionController::init() {
    EventBroadcaster::addEventListener(TransactionEvent::REQUEST, this, &TransactionController::onTransactionRequest);
}

void TransactionController::onTransactionRequest(const TransactionEvent& event) {
    const bool isPaid = event.transactionType == Transaction::HEARTS && buyHearts(event.value);
    const auto answer = isPaid ? TransactionEvent::COMPLETE : TransactionEvent::DENIED;
    delayedCall(0, {this, [=] { EventBroadcaster::broadcastEvent(TransactionEvent(answer)); }});
}

bool TransactionController::buyHearts(int lives) {
    auto& player = UserDataController::getInstance();
    const int price = Transaction::getHeartsPrice(lives);
    if (lives <= 0 || !player.canBuy(price, true, {.reason = std::string(Transaction::HEARTS), .level = player.model.maxLevel})) return false;
    player.changeHeartsAmount(lives, true, true);
    auto& analytics = GameAnalyticsController::getInstance();
    analytics.trackDesignEvent("HeartsWindow:Buy");
    analytics.trackResourceEvent(price, "Sink", "GoldBars", "Purchase", "Lives");
    return true;
}

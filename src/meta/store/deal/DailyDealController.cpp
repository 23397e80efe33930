/*
 * Starts infinite lives from three sides: a purchase event that first goes through a transaction,
 * a deal already paid for or given, and one that the server has to confirm. The first two meet in
 * receiveDeal(), which tells the server and doesn't wait for its answer. The third keeps a
 * callback until the reply is there. In the end startInfiniteLives() changes the player's model on
 * the device.
 */
#include "meta/store/deal/DailyDealController.h"

#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/store/StoreData.h"
#include "meta/store/deal/DailyDealData.h"
#include "meta/store/deal/DailyDealEvent.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"

namespace {

// As the server counts it.
Date getEnd(std::string_view type) {
    // Twelve hours from now, across midnight if need be: started at 20:00, it ends at 8:00 the
    // next day.
    if (type == DailyDealData::INFINITE_HEARTS_HALF) return {Steps::date().milliseconds + 12 * 3600e3};
    // Midnight at the end of the local day. On the last day of a month this counts on date() to
    // carry the extra day over into the next month.
    const auto today = LocalTime::now();
    return LocalTime{today.year, today.month, today.day + 1}.date();
}

// Looked up when the delayed call runs, as there may be no view at that time.
void tellTopBar() {
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->checkInfiniteLives();
}

}

void DailyDealController::init() { EventBroadcaster::addEventListener(DailyDealEvent::PURCHASE, this, &DailyDealController::onPurchase); }

void DailyDealController::onPurchase(const DailyDealEvent& event) {
    // A tap during a running transaction is dropped, not queued.
    if (TransactionController::getInstance().isBusy()) return;
    // Stands for as long as the transaction runs; onPurchaseEnd() clears it whether or not the
    // deal was bought.
    StoreData::IS_DEAL = true;
    const auto context = Text::join("_level_", UserDataController::getInstance().model.maxLevel);
    make<TransactionRequest>(Transaction::INFINITE_LIVES, event.cost, context,
                             CallbackWith<bool>(this, &DailyDealController::onPurchaseEnd));
}

void DailyDealController::onPurchaseEnd(bool isBought) {
    StoreData::IS_DEAL = false;
    if (isBought) receiveDeal(DailyDealData::INFINITE_HEARTS);
}

void DailyDealController::receiveDeal(std::string_view type) {
    GameRequestController::getInstance().saveDailyDeal(type);
    startInfiniteLives(type);
}

void DailyDealController::activateDeal(std::string_view type, const CallbackWith<const std::string&>& then) {
    callback = then;
    GameRequestController::getInstance().saveDailyDeal(type, {this, &DailyDealController::onDealActivated});
}

void DailyDealController::onDealActivated(const Value& reply) {
    const auto deal = reply["success"].toText() == "true" ? reply["deal"].toText() : "";
    if (deal == DailyDealData::INFINITE_HEARTS) startInfiniteLives(deal);
    // The member is emptied before the call, so a callback that activates another deal doesn't
    // lose the new one it sets.
    std::exchange(callback, {})(deal);
}

// The counter fills up as it does when a record with the deal is loaded, or the lives would still be on sale.
void DailyDealController::startInfiniteLives(std::string_view type) {
    auto& player = UserDataController::getInstance();
    player.changeHeartsAmount(UserDataController::MAX_HEARTS, false, true);
    player.model.startInfiniteLives(getEnd(type));
    delayedCall(0.2, {this, tellTopBar});
}

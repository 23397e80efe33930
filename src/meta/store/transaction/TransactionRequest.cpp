#include "meta/store/transaction/TransactionRequest.h"

#include "engine/event/EventBroadcaster.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreEvent.h"
#include "meta/store/transaction/MobileStoreData.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/time/Calls.h"

TransactionRequest::TransactionRequest(std::string_view type, int value, std::string context, CallbackWith<bool> then)
    : request(TransactionEvent::REQUEST, type, value, std::move(context)), then(std::move(then)) {}

void TransactionRequest::build() {
    if (TransactionController::getInstance().isBusy()) return destroy();  // the next answer is for another request
    EventBroadcaster::addEventListener(TransactionEvent::COMPLETE, this, &TransactionRequest::onComplete);
    EventBroadcaster::addEventListener(TransactionEvent::DENIED, this, &TransactionRequest::onDenied);
    EventBroadcaster::addEventListener(TransactionEvent::ERROR, this, &TransactionRequest::onDenied);
    EventBroadcaster::addEventListener(StoreEvent::CLOSE, this, &TransactionRequest::onStoreClose);
    EventBroadcaster::broadcastEvent(request);
}

Ref<TransactionRequest> TransactionRequest::forGold(std::string_view type, int cost, std::string context, const std::string& label,
                                                    CallbackWith<bool> then) {
    const bool isToGoOn = type == Transaction::NEW_CHANCE || type == Transaction::NEW_CHANCE_BEFORE;
    TransactionWarning::addGoldWarningSoon(cost, isToGoOn ? "continue" : "power", label);
    return make<TransactionRequest>(type, cost, std::move(context), std::move(then));
}

// The player may have bought a pack in the store, which its own request grants in this step. So one step later `then` can check the gold,
// or the lives are asked for again.
void TransactionRequest::onComplete(const TransactionEvent& event) {
    const bool isForLives = Transaction::isHearts(request.transactionType);
    const bool isPack = MobileStoreData::getProduct(event.transactionContext);
    if (Transaction::isProduct(request.transactionType) || (isForLives && !isPack)) return answer(true);
    delayedCall(0, {this, [=, this] { isForLives ? EventBroadcaster::broadcastEvent(request) : answer(true); }});
}

// The store stays open for another try, unless the end of the level has closed it meanwhile.
void TransactionRequest::onDenied() {
    auto& store = StoreController::getInstance();
    const bool isWaiting = store.isGoldOpen || TransactionController::OPEN_AUTOMATIC;
    if (Transaction::isProduct(request.transactionType) || !isWaiting) return answer(false);
    store.loadAndShow();
}

void TransactionRequest::onStoreClose() { answer(false); }

void TransactionRequest::answer(bool isComplete) {
    const auto answered = then;
    destroy();
    answered(isComplete);
}

void TransactionRequest::destroy() {
    // ERROR is never sent, so its list would keep this listener in memory.
    EventBroadcaster::removeEventListener(TransactionEvent::ERROR, this, &TransactionRequest::onDenied);
    then = {};
    end();
}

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
    if (TransactionController::getInstance().isBusy()) return end();  // the next answer is for somebody else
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

// What was bought in the store may be a pack, which its own request has yet to grant: the spender looks at the gold after that, and the
// controller, which buys the lives, is asked again.
void TransactionRequest::onComplete(const TransactionEvent& event) {
    const bool isForLives = Transaction::isHearts(request.transactionType);
    const bool isPack = MobileStoreData::getProduct(event.transactionContext);
    if (Transaction::isProduct(request.transactionType) || (isForLives && !isPack)) return answer(true);
    delayedCall(0, {this, [=, this] { isForLives ? EventBroadcaster::broadcastEvent(request) : answer(true); }});
}

// The end of its level has closed the store meanwhile: it doesn't come back over what follows.
void TransactionRequest::onDenied() {
    auto& store = StoreController::getInstance();
    const bool isWaiting = store.isGoldOpen || TransactionController::OPEN_AUTOMATIC;
    if (Transaction::isProduct(request.transactionType) || !isWaiting) return answer(false);
    store.loadAndShow();
}

void TransactionRequest::onStoreClose() { answer(false); }

void TransactionRequest::answer(bool isComplete) {
    destroy();
    then(isComplete);
}

void TransactionRequest::destroy() {
    EventBroadcaster::removeEventListener(TransactionEvent::ERROR, this, &TransactionRequest::onDenied);  // no broadcast would sweep it
    end();
}

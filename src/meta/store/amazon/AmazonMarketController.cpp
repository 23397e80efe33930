/*
 * Carries purchases through the Amazon store and makes sure that a receipt is granted only once.
 * The Ledger remembers which receipts have been claimed, and the store is told of a delivery after
 * that record is saved. A new purchase sets receiptId and reports success; whoever grants the
 * goods then calls markDelivered(). Receipts left over from earlier are granted here directly,
 * through getPurchaseUpdates().
 */
#include "meta/store/amazon/AmazonMarketController.h"

#include "base/player/Ledger.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/ScreenManager.h"
#include "meta/store/amazon/AmazonPurchaseManager.h"
#include "meta/store/amazon/AmazonResponseType.h"
#include "meta/store/transaction/StoreAnswer.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/services/AmazonPurchasing.h"
#include "runtime/time/Calls.h"
#include "runtime/value/Json.h"

namespace {

constexpr int LISTED_PACKAGES = 5;

// The prefix keeps these receipts apart from other claims in the Ledger: receipt "r1" is claimed
// as "amazon:r1".
std::string getClaim(const std::string& receiptId) { return "amazon:" + receiptId; }

}

void AmazonMarketController::getPurchaseUpdates() {
    if (!AmazonPurchasing::client) return trace("[MARKET] no Amazon store");
    AmazonPurchasing::client->getPurchaseUpdates(true, {this, &AmazonMarketController::onPurchaseUpdateResponse});
}

void AmazonMarketController::onPurchaseUpdateResponse(const ServiceAnswer& answer) {
    // Before the first screen it isn't known yet whose gold and items these are.
    if (ScreenManager::getInstance().getCurrentScreenId().empty()) {
        // The same answer is tried again every 0.1 seconds until a screen is there.
        delayedCall(0.1, {this, [this, answer] { onPurchaseUpdateResponse(answer); }});
        return;
    }
    for (const auto& receipt : answer.data["receipts"].list()) {
        const auto id = receipt["receiptId"].toText();
        const auto sku = receipt["sku"].toText();
        // The receipt in receiptId belongs to a purchase being delivered now; granting it here as
        // well would give the goods twice.
        if (id.empty() || id == receiptId) continue;
        // A claimed receipt passes even if its item can no longer be granted, since the store only
        // needs to be told again.
        if (!Ledger::isClaimed(getClaim(id)) && !AmazonPurchaseManager::canGrant(sku)) {
            trace("[MARKET] a receipt of ", sku, " stays open: unknown");
            continue;
        }
        // claim() succeeds only the first time, so a receipt that comes back is reported to the
        // store without a second grant.
        if (Ledger::claim(getClaim(id))) AmazonPurchaseManager::receivePurchase(sku);
        fulfil(id);
    }
}

void AmazonMarketController::callPurchase(const std::string& itemSku) {
    if (!AmazonPurchasing::client) {
        // Put off by a timeout, so that the failure event comes after this call has returned and
        // not in the middle of it.
        timeout(0, {this, [this, itemSku] { onPurchaseResponse(itemSku, {ServiceAnswer::failed}); }});
        return;
    }
    if (OrderBook::isBuyerHere(itemSku)) return askStore(itemSku);
    // The last buyer's receipt may still be open, and the store would take it for this purchase.
    const auto onUpdates = [this, itemSku](const ServiceAnswer& answer) {
        // If the open receipts can't be read, no purchase is started and the attempt ends as a
        // failure.
        if (answer.outcome != ServiceAnswer::done) return onPurchaseResponse(itemSku, answer);
        onPurchaseUpdateResponse(answer);
        askStore(itemSku);
    };
    AmazonPurchasing::client->getPurchaseUpdates(true, StoreAnswer::once({this, onUpdates}));
}

void AmazonMarketController::askStore(const std::string& itemSku) {
    const auto onAnswer = [this, itemSku](const ServiceAnswer& answer) { onPurchaseResponse(itemSku, answer); };
    const auto purchase = [this, itemSku, onAnswer] {
        AmazonPurchasing::client->purchase(Text::join(itemSku, AmazonPurchaseManager::SUFFIX), StoreAnswer::once({this, onAnswer}));
    };
    // The purchase is handed to noteBuyer() as its callback and not started here, so that the
    // buyer is noted before the store can answer.
    OrderBook::noteBuyer(itemSku, {this, purchase});
}

// Success is reported only for a paid receipt that is unclaimed and whose buyer is still here. One
// delivered earlier is reported to the store again, yet counts as a failure here, because nothing
// new may be granted for it.
void AmazonMarketController::onPurchaseResponse(const std::string& itemSku, const ServiceAnswer& answer) {
    const auto status = answer.data["status"].toText();
    const auto id = answer.data["receipt"]["receiptId"].toText();
    const bool isPaid = !id.empty() && (status == AmazonResponseType::SUCCESSFUL || status == AmazonResponseType::ALREADY_PURCHASED);
    const bool isDelivered = isPaid && Ledger::isClaimed(getClaim(id));  // earlier, and the store has not heard of it
    if (isDelivered) fulfil(id);
    const bool isBuyerHere = OrderBook::isBuyerHere(itemSku);
    if (isPaid && !isBuyerHere) getPurchaseUpdates();  // another player has come meanwhile: it goes to the buyer
    // Set before the event goes out, so that a listener can call markDelivered() straight away.
    receiptId = isPaid && !isDelivered && isBuyerHere ? id : "";
    EventBroadcaster::broadcastEvent(
        TransactionEvent(receiptId.empty() ? TransactionEvent::MOBILE_FAIL : TransactionEvent::MOBILE_COMPLETE));
}

// To be called once the goods of the current purchase are granted. It claims the receipt and
// empties receiptId, so a repeated call does nothing.
void AmazonMarketController::markDelivered() {
    if (receiptId.empty()) return;
    Ledger::claim(getClaim(receiptId));
    fulfil(std::exchange(receiptId, ""));
}

void AmazonMarketController::fulfil(const std::string& id) {
    // If the store heard first and the game stopped before saving, the receipt would be closed
    // with no record of its goods.
    Ledger::whenSaved({this, [id] { AmazonPurchasing::client->notifyFulfillment(id, "FULFILLED"); }});
}

// Asks about the items gen_1 to gen_5, each with the suffix, and about the user. The answers are
// only written to the log, and of the user just whether an id was given.
void AmazonMarketController::loadStoreData() {
    if (!AmazonPurchasing::client) return;
    Value::List skus;
    for (int number = 1; number <= LISTED_PACKAGES; number++) skus.push_back(Text::join("gen_", number, AmazonPurchaseManager::SUFFIX));
    const auto onProducts = [](const ServiceAnswer& answer) { trace("[MARKET] products: ", Json::write(answer.data)); };
    const auto onUser = [](const ServiceAnswer& answer) { trace("[MARKET] the player is known: ", answer.data.has("userId")); };
    AmazonPurchasing::client->getProductData(skus, {this, onProducts});
    AmazonPurchasing::client->getUserData({this, onUser});
}

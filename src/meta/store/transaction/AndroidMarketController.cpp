/*
 * Takes a purchase from the connection to the store up to the consumption of the delivered order.
 * callPurchase() sees to the connection and the list of owned orders, buy() deals with an order
 * still owned or asks the store, and the server validates the result before MOBILE_COMPLETE goes
 * out. markDelivered() then claims the order in the Ledger and consumes it; fail() reports
 * MOBILE_FAIL instead. checkPendingOrders() finishes orders left open earlier. Both paths share
 * _myPurchases, which is up to date only while knowsPurchases is set.
 */
#include "meta/store/transaction/AndroidMarketController.h"

#include "base/analytics/AppsFlyerController.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/net/MobileRequestController.h"
#include "base/player/Ledger.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/loading/ConnectionErrorView.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/store/transaction/AndroidPurchaseManager.h"
#include "meta/store/transaction/AndroidUtil.h"
#include "meta/store/transaction/OrderBook.h"
#include "meta/store/transaction/StoreAnswer.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/services/Billing.h"
#include "runtime/time/Calls.h"

namespace {

constexpr int SERVICE_UNAVAILABLE = 503;

bool isSupported() { return Billing::client && !AndroidUtil::PUBLIC_KEY.empty(); }
bool isTestProduct(const Order& order) { return AndroidUtil::IS_TEST_BILLING && order.itemId == Billing::TEST_PRODUCT; }

// A server that can't ask the store just now is asked once more.
void validatePurchase(const Order& order, const CallbackWith<bool>& then, bool mayResend = true) {
    auto& server = MobileRequestController::getInstance();
    const auto onReply = [=](const Value& reply) {
        const bool isRefused = reply["error"].toBool();
        // The second attempt passes false for mayResend, so another 503 counts as a refusal. A
        // request that fails altogether isn't repeated.
        if (isRefused && mayResend && reply["code"].toInt() == SERVICE_UNAVAILABLE) return validatePurchase(order, then, false);
        then(!isRefused);
    };
    server.validateAndroidPurchase(order.itemId, order.purchaseToken, {&server, onReply}, {&server, [=] { then(false); }});
}

void trackPurchase(const Order& order, const TransactionOptionModel& item, const std::string& reason) {
    const Value::Object receipt = {{"store", "google_play"}, {"receipt", order.jsonData}, {"signature", order.signature}};
    AppsFlyerController::getInstance().trackPurchase(order.itemId, "purchase", item.price, item.currency);
    GameAnalyticsController::getInstance().trackBusinessEvent("Product", item.title, item.price, item.currency, reason, receipt);
    SocialNetworkController::getInstance().trackFacebookPurchase(order.itemId, item.price, std::string(item.currency));
}

}

// The store.

void AndroidMarketController::create() {
    AndroidUtil::PUBLIC_KEY = Settings::billingPublicKey;
    AndroidUtil::IS_TEST_BILLING = Settings::testBilling == "on";
    if (!isSupported()) return trace("[MARKET] no billing");
    start();
}

void AndroidMarketController::start() {
    Billing::client->start(AndroidUtil::PUBLIC_KEY, StoreAnswer::once({this, &AndroidMarketController::onServiceStarted}));
}

void AndroidMarketController::onServiceStarted(const ServiceAnswer& answer) {
    available = answer.outcome == ServiceAnswer::done;
    // Read and cleared in one step, so that a later start isn't taken for the one a purchase
    // waited for.
    const bool isAwaited = std::exchange(waitsForStart, false);
    if (!available) return isAwaited ? fail(answer.error) : trace("[MARKET] ", answer.error);
    // A waiting purchase goes first; isCheckDue is left as it is.
    if (isAwaited) return loadInventory({this, &AndroidMarketController::buy});
    isCheckDue ? checkPendingOrders() : loadInventory();
}

void AndroidMarketController::loadInventory(const Callback& then) {
    // Stays false if the store gives no list. The old orders are then kept and `then` runs all the
    // same, so whoever continues has to look at this flag.
    knowsPurchases = false;
    const auto onInventoryLoaded = [this, then](const ServiceAnswer& answer) {
        if (answer.outcome == ServiceAnswer::done) {
            knowsPurchases = true;
            _myPurchases.clear();
            for (const auto& record : answer.data.list()) _myPurchases.push_back(Order::deserialize(record));
            std::erase_if(_myPurchases, [](const Order& order) { return !order.isComplete(); });
        }
        then();
    };
    Billing::client->loadInventory(StoreAnswer::once({this, onInventoryLoaded}));
}

// The store consumes by SKU, whichever order that is by now. So an order is forgotten first: it must not stand for a later one.
void AndroidMarketController::consume(const Order& order, const CallbackWith<bool>& then) {
    const auto sku = order.itemId;
    std::erase_if(_myPurchases, [&](const Order& owned) { return owned.itemId == sku; });
    const auto onAnswer = [this, sku, then](const ServiceAnswer& answer) {
        if (answer.outcome != ServiceAnswer::done) trace("[MARKET] ", sku, " was not consumed: ", answer.error);
        // The list is asked for again even after a failure, since the order was already dropped
        // from it above. `then` doesn't wait for the new list.
        loadInventory();
        then(answer.outcome == ServiceAnswer::done);
    };
    Billing::client->consume(sku, StoreAnswer::once({this, onAnswer}));
}

// A purchase.

void AndroidMarketController::callPurchase(const std::string& name, const std::string& why) {
    packageName = name;
    reason = why;
    // A purchase left over from an earlier attempt must not be taken by markDelivered() for this
    // one.
    _purchase.reset();
    if (!DeviceNetController::getInstance().hasInternet()) {
        make<ConnectionErrorView>(false);
        return fail("no network");
    }
    if (!isSupported()) return fail("no billing");
    // With a running client only the list may be missing. Otherwise the client is started first,
    // and onServiceStarted() goes on to load the list and buy.
    if (Billing::client->isRunning()) return knowsPurchases ? buy() : loadInventory({this, &AndroidMarketController::buy});
    available = false;
    waitsForStart = true;
    start();
}

void AndroidMarketController::buy() {
    // Without the list an owned order can't be seen, so the purchase goes on only if the OrderBook
    // has this player as the buyer of the package.
    if (!knowsPurchases && !OrderBook::isBuyerHere(packageName)) return fail("somebody else's open order could be in the way");
    if (_item) GameAnalyticsController::getInstance().trackDesignEvent(Text::join("StoreWindow:Buy ", _item->title));
    const auto owned = std::ranges::find(_myPurchases, packageName, &Order::itemId);
    if (owned == _myPurchases.end()) return askStore();
    // A copy, because consume() erases the entry from the list and the callbacks below run later.
    const Order order = *owned;
    // A claimed order has had its delivery and lacks only its consumption, so it is cleared away
    // and the package is sold anew.
    if (Ledger::isClaimed(order.getClaim())) return sellAgain(order);
    if (!OrderBook::isBuyerHere(order.itemId)) {
        const auto onValidated = [this, order](bool isValid) {
            if (!isValid) return fail("somebody else's open order is in the way");
            // The order may have been claimed while the server was validating it, as
            // finishPendingOrder() works on the same list. Only a successful claim delivers.
            if (Ledger::claim(order.getClaim())) OrderBook::deliver(order.itemId);
            sellAgain(order);
        };
        return validatePurchase(order, {this, onValidated});
    }
    _purchase = order;  // paid before and never delivered: the player isn't charged again
    validatePurchase(order, {this, &AndroidMarketController::onValidatePurchase});
}

// The store sells nothing that is still owned.
void AndroidMarketController::sellAgain(const Order& order) {
    // The claim has to be saved before the order is consumed. Otherwise the order could be gone
    // from the store with no lasting record of its delivery. askStore() follows even if the
    // consumption fails.
    Ledger::whenSaved({this, [this, order] { consume(order, {this, &AndroidMarketController::askStore}); }});
}

void AndroidMarketController::askStore() {
    const auto purchase = [this] {
        Billing::client->purchase(AndroidUtil::IS_TEST_BILLING ? Billing::TEST_PRODUCT : packageName,
                                  StoreAnswer::once({this, &AndroidMarketController::onPurchaseAnswer}));
    };
    // The buyer is noted before the store is asked, because buy() and onValidatePurchase() later
    // rely on that note to tell whose order it is.
    OrderBook::noteBuyer(packageName, {this, purchase});
}

void AndroidMarketController::onPurchaseAnswer(const ServiceAnswer& answer) {
    if (AndroidUtil::IS_TEST_BILLING && answer.outcome != ServiceAnswer::cancelled) {  // it fails while the last one is still owned
        // The test order holds nothing but its product id, by which markDelivered() recognises it
        // and leaves the Ledger out.
        _purchase = Order{.itemId = Billing::TEST_PRODUCT};
        return onValidatePurchase(true);
    }
    const auto order = Order::deserialize(answer.data);
    const bool isPaid = answer.outcome == ServiceAnswer::done && order.isComplete() && order.itemId == packageName;
    // An order that is already claimed is an old one handed back, not a new payment. The list is
    // loaded again, as it evidently no longer matches the store.
    if (!isPaid || Ledger::isClaimed(order.getClaim())) {
        loadInventory();
        return fail(answer.error);
    }
    // The new order replaces one of the same product, so that a search by product can't find the
    // old one.
    std::erase_if(_myPurchases, [&](const Order& owned) { return owned.itemId == order.itemId; });
    _myPurchases.push_back(order);
    _purchase = order;
    validatePurchase(order, {this, &AndroidMarketController::onValidatePurchase});
}

void AndroidMarketController::onValidatePurchase(bool isValid) {
    if (!isValid) return fail("not validated");
    // The player may have changed during the validation. fail() drops _purchase, but the order
    // stays unclaimed in _myPurchases and can still be finished later.
    if (!OrderBook::isBuyerHere(packageName)) return fail("another player has come meanwhile");
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::MOBILE_COMPLETE));
}

void AndroidMarketController::markDelivered() {
    if (!_purchase) return;
    // Taken out at once, so a second call finds nothing to deliver.
    const Order order = *std::exchange(_purchase, std::nullopt);
    packageName.clear();
    if (isTestProduct(order)) return consume(order);
    Ledger::claim(order.getClaim());
    // The item and reason are captured now, since another purchase may have replaced them by the
    // time the store answers. An order that could not be consumed isn't tracked.
    const auto onItemConsumed = [order, item = _item, reason = reason](bool isConsumed) {
        if (isConsumed && item) trackPurchase(order, *item, reason);
    };
    Ledger::whenSaved({this, [=, this] { consume(order, {this, onItemConsumed}); }});
}

void AndroidMarketController::fail(const std::string& why) {
    trace("[MARKET] ", packageName, " was not bought: ", why);
    packageName.clear();
    _purchase.reset();
    // callPurchase() can fail before it returns; the delay lets its caller finish before the event
    // arrives.
    timeout(0, {this, [] { EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::MOBILE_FAIL)); }});
}

// Orders that were left open.

void AndroidMarketController::checkPendingOrders() {
    OrderBook::deliverWaiting();
    // Without a connection the check stays due, and onServiceStarted() calls it again once the
    // store is there.
    isCheckDue = !available;
    if (isCheckDue) return;
    const auto finishAll = [this] {
        // Runs over a copy, because finishing an order can erase entries from _myPurchases during
        // the loop.
        for (const auto& order : std::vector(_myPurchases)) finishPendingOrder(order);
    };
    loadInventory({this, finishAll});
}

void AndroidMarketController::finishPendingOrder(const Order& order) {
    const auto deliver = [this, order](bool isValid) {
        if (!isValid || order.itemId == packageName) return;  // the player is buying just this: that purchase takes it further
        if (Ledger::claim(order.getClaim())) OrderBook::deliver(order.itemId);
        const auto consumeIfOwned = [this, order] {
            // By the time the Ledger is saved, the order may be consumed and the same product
            // bought again. Since the store consumes by product, the token makes sure that this
            // very order is still there.
            if (std::ranges::count(_myPurchases, order.purchaseToken, &Order::purchaseToken)) consume(order);
        };
        Ledger::whenSaved({this, consumeIfOwned});
    };
    // A claimed order needs no validation: unless its product is being bought right now, only its
    // consumption is left to do.
    if (Ledger::isClaimed(order.getClaim())) return deliver(true);
    // An order that can't be granted is neither claimed nor consumed, so the store keeps it for a
    // later check.
    if (!AndroidPurchaseManager::canGrant(order.itemId)) return trace("[MARKET] an order of ", order.itemId, " stays open: unknown");
    validatePurchase(order, {this, deliver});
}

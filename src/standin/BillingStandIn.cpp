/*
 * Sells products and keeps the orders in a file until they are consumed. A purchase runs from the
 * checks through the offer sheet to pay() and save(), while consume() takes an order out and saves
 * likewise. The file is read anew for each operation, so no list in memory can go stale. The
 * shared faults can force failures or delay the answers, and every outcome leaves through
 * answer().
 */
#include "standin/BillingStandIn.h"

#include <algorithm>
#include <random>

#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "standin/ListFile.h"
#include "standin/Offer.h"

BillingStandIn::Faults BillingStandIn::faults;

namespace {

constexpr ListFile ORDERS("purchases.json");

Value::List::iterator find(Value::List& orders, const std::string& product) {
    return std::ranges::find_if(orders, [&](const Value& order) { return order["itemId"] == Value(product); });
}

}

Value::List BillingStandIn::getOrders() { return ORDERS.read(); }

void BillingStandIn::start(const std::string& publicKey, const OnServiceAnswer& then) {
    running = !publicKey.empty() && !faults.isUnsupported;
    if (!running) return fail(then, publicKey.empty() ? "no public key" : "not supported");
    answer(then, {});
}

void BillingStandIn::loadInventory(const OnServiceAnswer& then) {
    if (faults.failsList) return fail(then, "the store can't be reached");
    answer(then, {ServiceAnswer::done, getOrders()});
}

void BillingStandIn::purchase(const std::string& product, const OnServiceAnswer& then) {
    const auto& offer = content["products"][product];
    auto orders = getOrders();
    if (offer.isNull()) return fail(then, "no such product");
    // A product can be bought again only after consume() has removed its order.
    if (find(orders, product) != orders.end()) return fail(then, "already owned");
    const auto onClosed = [=, this](bool isAgreed) {
        isAgreed ? pay(product, then) : answer(then, {ServiceAnswer::cancelled, {}, "cancelled"});
    };
    Offer::askToPay(offer, {this, onClosed});
}

void BillingStandIn::pay(const std::string& product, const OnServiceAnswer& then) {
    if (faults.failsPurchase) return fail(then, "the payment was declined");
    // The random number tells apart tokens made for one product in the same millisecond. The token
    // also serves as the order id in jsonData.
    const auto token = Text::join(product, "-", int64_t(Steps::date().milliseconds), "-", std::random_device()());
    // Read again here, since the list that purchase() checked dates from before the sheet was
    // shown.
    auto orders = getOrders();
    orders.push_back(Value::Object{{"itemId", product},
                                   {"purchaseToken", token},
                                   {"jsonData", Json::write(Value::Object{{"orderId", token}, {"productId", product}})},
                                   {"signature", "stand-in"}});
    save(orders, then, orders.back());
}

void BillingStandIn::consume(const std::string& product, const OnServiceAnswer& then) {
    auto orders = getOrders();
    const auto found = find(orders, product);
    // Ownership is checked before the fault, so a product that isn't owned gets the same error
    // with or without failsConsume.
    if (found == orders.end()) return fail(then, "not owned");
    if (faults.failsConsume) return fail(then, "the store can't be reached");
    orders.erase(found);
    save(orders, then, product);
}

// The store and the phone agree: what could not be written down was not bought, or not used.
void BillingStandIn::save(const Value::List& orders, const OnServiceAnswer& then, const Value& data) {
    if (!ORDERS.write(orders)) return fail(then, "no room on this device");
    answer(then, {ServiceAnswer::done, data});
}

void BillingStandIn::answer(const OnServiceAnswer& then, ServiceAnswer answer) {
    // The callback and the answer are captured by copy, because the caller's references may be
    // gone when this runs. Without a delay it is still posted, not called on the spot.
    const auto tell = [=] { then(answer); };
    if (faults.delay == 0) return Steps::post(tell);
    timeout(faults.delay, {this, tell});
}

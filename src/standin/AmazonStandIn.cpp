/*
 * Plays a shop whose purchases stay open until the game confirms them. An agreed purchase() adds a
 * receipt to the file, getPurchaseUpdates() tells of those still there, and notifyFulfillment()
 * removes one by its id. Results go back through answer(), which posts them with copies of the
 * callback and data instead of calling back inside the request.
 */
#include "standin/AmazonStandIn.h"

#include <algorithm>

#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "standin/ListFile.h"
#include "standin/Offer.h"

namespace {

constexpr ListFile RECEIPTS("amazon-receipts.json");

void answer(const OnServiceAnswer& then, const Value::Object& data) {
    Steps::post([=] { then({ServiceAnswer::done, data}); });
}

Value::Object pay(const std::string& sku) {
    auto receipts = RECEIPTS.read();
    // One open receipt for each sku: until it is fulfilled, buying again returns the old receipt
    // and writes nothing.
    const auto open = std::ranges::find_if(receipts, [&](const Value& receipt) { return receipt["sku"] == Value(sku); });
    if (open != receipts.end()) return {{"status", "ALREADY_PURCHASED"}, {"receipt", *open}};
    receipts.push_back(Value::Object{{"receiptId", Text::join(sku, "-", int64_t(Steps::date().milliseconds))}, {"sku", sku}});
    if (!RECEIPTS.write(receipts)) return {{"status", "FAILED"}};
    return {{"status", "SUCCESSFUL"}, {"receipt", receipts.back()}};
}

}

void AmazonStandIn::purchase(const std::string& sku, const OnServiceAnswer& then) {
    // The products are listed without the suffix, so "coins_rmw_amazon" is looked up as "coins";
    // the receipt keeps the full sku.
    const auto& offer = content["products"][Text::replace(sku, "_rmw_amazon", "")];
    if (offer.isNull()) return answer(then, {{"status", "INVALID_SKU"}});
    const auto onClosed = [=](bool isAgreed) { answer(then, isAgreed ? pay(sku) : Value::Object{{"status", "FAILED"}}); };
    Offer::askToPay(offer, {this, onClosed});
}

void AmazonStandIn::getPurchaseUpdates(bool reset, const OnServiceAnswer& then) {
    // The first call tells of the open receipts even without a reset; later ones give an empty
    // list unless reset is set.
    const bool isNews = !std::exchange(hasToldUpdates, true);
    answer(then, {{"receipts", reset || isNews ? RECEIPTS.read() : Value::List()}});
}

void AmazonStandIn::notifyFulfillment(const std::string& receiptId, const std::string&) {
    auto receipts = RECEIPTS.read();
    std::erase_if(receipts, [&](const Value& receipt) { return receipt["receiptId"] == Value(receiptId); });
    RECEIPTS.write(receipts);
}

void AmazonStandIn::getProductData(const Value::List& skus, const OnServiceAnswer& then) { answer(then, {{"products", skus}}); }

void AmazonStandIn::getUserData(const OnServiceAnswer& then) { answer(then, {{"userId", "stand-in"}}); }

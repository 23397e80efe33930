/*
 * Remembers in saved state which account pays for which SKU, and holds back goods whose buyer
 * isn't playing. An entry in BUYERS is written before the store is asked; deliver compares it with
 * the current player and either grants at once or adds to WAITING, which deliverWaiting later goes
 * through.
 */
#include "meta/store/transaction/OrderBook.h"

#include "base/player/Ledger.h"
#include "engine/storage/States.h"
#include "meta/store/transaction/AndroidPurchaseManager.h"
#include "runtime/time/Steps.h"

namespace {

constexpr auto BUYERS = "runemeadow_order_buyers";    // {SKU: account}
constexpr auto WAITING = "runemeadow_order_waiting";  // [{account, sku, marksAsPaying}]

Value getBuyer(std::string_view sku) { return States::getData(BUYERS)[sku]; }

}

void OrderBook::noteBuyer(const std::string& sku, const Callback& askStore) {
    Value buyers = States::getData(BUYERS).object();
    // One buyer is kept for each SKU: a new purchase of the same SKU replaces the last one.
    buyers.set(sku, Ledger::getAccount());
    States::setData(BUYERS, buyers);
    Steps::post(askStore);
}

void OrderBook::passToAccount(const std::string& account) {
    Value buyers = Value::Object();
    // A guest's orders stand under an empty account. With "B" signing in, {gen_2: "", gen_3: "A"}
    // becomes {gen_2: "B", gen_3: "A"}.
    for (const auto known = States::getData(BUYERS); const auto& [sku, buyer] : known.object())
        buyers.set(sku, buyer.toText().empty() ? Value(account) : buyer);
    States::setData(BUYERS, buyers);
}

bool OrderBook::isBuyerHere(std::string_view sku) { return Ledger::isForCurrentPlayer(getBuyer(sku)); }

void OrderBook::deliver(const std::string& sku, bool marksAsPaying) {
    if (isBuyerHere(sku)) return AndroidPurchaseManager::receivePurchase(sku, marksAsPaying);
    auto waiting = States::getData(WAITING);
    // The account is copied into the entry, because the next purchase of this SKU replaces the one
    // in BUYERS.
    waiting.add(Value::Object{{"account", getBuyer(sku)}, {"sku", sku}, {"marksAsPaying", marksAsPaying}});
    States::setData(WAITING, waiting);
}

void OrderBook::deliverWaiting() {
    Value::List others;
    const auto waiting = States::getData(WAITING);
    for (const auto& order : waiting.list()) {
        if (Ledger::isForCurrentPlayer(order["account"])) {
            AndroidPurchaseManager::receivePurchase(order["sku"].toText(), order["marksAsPaying"].toBool());
        } else {
            others.push_back(order);
        }
    }
    // The list shrinks only if something was for this player; otherwise nothing is written.
    if (others.size() < waiting.size()) States::setData(WAITING, others);
}

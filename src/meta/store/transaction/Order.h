#pragma once
#include "runtime/value/Value.h"

// Something that was paid for. The phone's store lists it as owned until it is consumed.
struct Order {
    std::string itemId;  // the SKU: "gen_2"
    std::string purchaseToken{};
    std::string jsonData{}, signature{};  // the store's receipt

    static Order deserialize(const Value& record) {
        return {record["itemId"].toText(), record["purchaseToken"].toText(), record["jsonData"].toText(), record["signature"].toText()};
    }

    bool isComplete() const { return !itemId.empty() && !purchaseToken.empty(); }
    std::string getClaim() const { return "order:" + purchaseToken; }  // in the Ledger, from when the player has what it holds
};

#pragma once
#include <string>

#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/core/Callback.h"

// Asks for a transaction, and tells once whether it was completed. A product has one try. The wait for gold lasts as long as the store is
// open, so that a player who cancels one package can choose another, and ends when it closes: no later purchase spends by itself.
//
//     request = TransactionRequest::forGold(Transaction::COINS_FOR_POWER, 450, "_power_hammer_22", "Hammer", {this, &Bar::onGold});
class TransactionRequest : public Owner {
public:
    TransactionRequest(std::string_view type, int value, std::string context, CallbackWith<bool> then);
    void build();

    // For a `cost` that the player can't afford: opens the store under a banner that names the `label`. The package that is bought there
    // may still be too small.
    static Ref<TransactionRequest> forGold(std::string_view type, int cost, std::string context, const std::string& label,
                                           CallbackWith<bool> then);

    void destroy();  // nobody is told

private:
    void onComplete(const TransactionEvent& event);
    void onDenied();
    void onStoreClose();
    void answer(bool isComplete);

    const TransactionEvent request;
    CallbackWith<bool> then;  // none after the end: its owner may hold this request
};

#pragma once
#include <string>

#include "engine/event/Event.h"
#include "meta/store/transaction/Transaction.h"

// Somebody wants lives, a product, or more gold than there is; and what came of it. An answer names nobody: there is one transaction at a
// time. TransactionRequest asks and waits in one.
struct TransactionEvent : Event {
    static constexpr std::string_view REQUEST = "onTransactionRequest";
    // Gold is credited and lives are bought by now. Whoever asked for anything else spends the gold, or grants the product, in this step.
    static constexpr std::string_view COMPLETE = "onTransactionComplete";
    static constexpr std::string_view DENIED = "onTransactionDenied";
    static constexpr std::string_view ERROR = "onTransactionError";  // counts as denied
    // From the billing adapter to the controller: exactly one of the two for each purchase.
    static constexpr std::string_view MOBILE_COMPLETE = "onMobileTransactionProcessComplete";
    static constexpr std::string_view MOBILE_FAIL = "onMobileTransactionProcessFail";

    explicit TransactionEvent(std::string_view type, std::string_view transactionType = "", int value = 0, std::string context = "")
        : Event(type), transactionType(transactionType), value(value), transactionContext(std::move(context)) {}

    std::string transactionType;     // of Transaction
    int value;                       // gold bars, lives, or the number of a gift
    std::string transactionContext;  // "_500_level_37", for the reason of a purchase; in COMPLETE the id of what was bought
};

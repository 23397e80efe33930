#pragma once
#include "runtime/core/Owner.h"

struct TransactionEvent;

// Answers everybody who wants to pay with gold. Until there is a store, who has too little is told how much is missing, and denied.
class TransactionController : public Owner {
public:
    static TransactionController& getInstance() { return single<TransactionController>(); }

    void init();

private:
    void onTransactionRequest(const TransactionEvent& event);
    bool buyHearts(int lives);
};

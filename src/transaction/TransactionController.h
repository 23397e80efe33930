#pragma once
#include "runtime/core/Owner.h"

struct TransactionEvent;

// Answers everybody who wants to pay with gold. Until there is a store, nobody can have more than he has.
class TransactionController : public Owner {
public:
    static TransactionController& getInstance() { return single<TransactionController>(); }

    void init();

private:
    void onTransactionRequest(const TransactionEvent& event);
    bool buyHearts(int lives);
};

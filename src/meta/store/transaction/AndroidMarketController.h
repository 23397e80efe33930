#pragma once
#include "runtime/value/Value.h"

// The phone's store. Nothing is sold through it yet.
class AndroidMarketController : public Owner {
public:
    static AndroidMarketController& getInstance() { return single<AndroidMarketController>(); }

    // Starts it, where there is one and the settings have its key.
    void create();

    bool available = false;  // it has started
    Value::List owned;       // paid for and not yet handed over, as Billing lists it
};

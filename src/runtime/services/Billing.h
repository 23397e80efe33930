#pragma once
#include "runtime/core/CallList.h"
#include "runtime/services/ServiceAnswer.h"

// The phone's store, where players buy with money. A product is owned from the purchase until it is consumed, over restarts, too:
// {itemId, purchaseToken, jsonData, signature}.
class Billing : public Owner {
public:
    static inline Ref<Billing> client;  // none: this phone has no such thing

    // Bought without money, on test builds.
    static constexpr auto TEST_PRODUCT = "android.test.purchased";

    // Fails where the store can't be used.
    virtual void start(const std::string& publicKey, const OnServiceAnswer& then) = 0;
    virtual bool isRunning() const = 0;

    virtual void loadInventory(const OnServiceAnswer& then) = 0;                         // all that is owned
    virtual void purchase(const std::string& product, const OnServiceAnswer& then) = 0;  // what is owned now
    virtual void consume(const std::string& product, const OnServiceAnswer& then) = 0;
};

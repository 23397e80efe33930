#pragma once
#include "runtime/services/ServiceAnswer.h"

// Amazon's in-app purchasing, where the edition for that store buys. A receipt, {receiptId, sku}, is listed until it is fulfilled.
class AmazonPurchasing : public Owner {
public:
    static inline Ref<AmazonPurchasing> client;  // none: this phone has no such thing

    virtual void purchase(const std::string& sku, const OnServiceAnswer& then) = 0;  // {status, receipt}
    virtual void getPurchaseUpdates(bool reset, const OnServiceAnswer& then) = 0;    // {receipts}; with `reset` those told before too
    virtual void notifyFulfillment(const std::string& receiptId, const std::string& result) = 0;

    virtual void getProductData(const Value::List& skus, const OnServiceAnswer& then) = 0;
    virtual void getUserData(const OnServiceAnswer& then) = 0;
};

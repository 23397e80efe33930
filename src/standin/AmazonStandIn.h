#pragma once
#include "runtime/services/AmazonPurchasing.h"
#include "standin/Content.h"

// Stands in for Amazon's store: the grey sheet asks, and nothing is paid. The open receipts lie in a file.
class AmazonStandIn : public AmazonPurchasing {
public:
    void purchase(const std::string& sku, const OnServiceAnswer& then) override;
    void getPurchaseUpdates(bool reset, const OnServiceAnswer& then) override;
    void notifyFulfillment(const std::string& receiptId, const std::string& result) override;
    void getProductData(const Value::List& skus, const OnServiceAnswer& then) override;
    void getUserData(const OnServiceAnswer& then) override;

private:
    Content content;
    bool hasToldUpdates = false;
};

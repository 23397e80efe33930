#pragma once
#include "runtime/services/Billing.h"

// Stands in for the phone's store: the grey sheet asks, and nothing is paid. What is owned lies in a file.
class BillingStandIn : public Billing {
public:
    void start(const std::string& publicKey, const OnServiceAnswer& then) override;
    bool isRunning() const override { return running; }
    void loadInventory(const OnServiceAnswer& then) override;
    void purchase(const std::string& product, const OnServiceAnswer& then) override;
    void consume(const std::string& product, const OnServiceAnswer& then) override;

private:
    void pay(const std::string& product, const OnServiceAnswer& then);

    bool running = false;
};

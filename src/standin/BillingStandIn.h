#pragma once
#include "runtime/services/Billing.h"
#include "standin/Content.h"

// Stands in for the phone's store: it sells what products.json lists, the grey sheet asks, and nothing is paid. What is owned lies in a
// file, so an order outlives the game.
class BillingStandIn : public Billing {
public:
    // What a real store may do, for tests.
    struct Faults {
        bool isUnsupported = false;  // it doesn't start
        bool failsList = false;      // of what is owned
        bool failsPurchase = false;
        bool failsConsume = false;
        double delay = 0;  // milliseconds from acting to the answer
    };
    static Faults faults;

    void start(const std::string& publicKey, const OnServiceAnswer& then) override;
    void stop() { running = false; }  // as the phone may at any time
    bool isRunning() const override { return running; }
    void loadInventory(const OnServiceAnswer& then) override;
    void purchase(const std::string& product, const OnServiceAnswer& then) override;
    void consume(const std::string& product, const OnServiceAnswer& then) override;

    static Value::List getOrders();  // paid and not consumed

private:
    void pay(const std::string& product, const OnServiceAnswer& then);
    void save(const Value::List& orders, const OnServiceAnswer& then, const Value& data);
    void answer(const OnServiceAnswer& then, ServiceAnswer answer);
    void fail(const OnServiceAnswer& then, const char* error) { answer(then, {ServiceAnswer::failed, {}, error}); }

    bool running = false;
    Content content;
};

#pragma once
#include <optional>

#include "meta/store/transaction/Order.h"
#include "meta/store/transaction/TransactionOptionsModel.h"
#include "runtime/services/ServiceAnswer.h"

// Buys from the phone's store. An order goes one way: paid, found valid by the server, delivered and noted in one step, consumed once that
// is on the disk. Wherever the way breaks off, the store still lists the order, and the next entry to the map takes it further.
class AndroidMarketController : public Owner {
public:
    static AndroidMarketController& getInstance() { return single<AndroidMarketController>(); }

    bool available = false;  // the store has started

    // Starts the store, where there is one and the settings have its key.
    void create();

    // What the next purchase is called in the analytics; with none it isn't reported.
    void setPackage(const TransactionOptionModel* item) { _item = item ? std::optional(*item) : std::nullopt; }
    // Ends in one MOBILE_COMPLETE or MOBILE_FAIL, after it has returned.
    void callPurchase(const std::string& packageName, const std::string& reason);
    // After MOBILE_COMPLETE, in the step in which the player gets what was bought.
    void markDelivered();

    // At each entry to the map; if the store hasn't started by then, as soon as it has.
    void checkPendingOrders();

private:
    void start();
    void onServiceStarted(const ServiceAnswer& answer);
    void loadInventory(const Callback& then = {});
    void consume(const Order& order, const CallbackWith<bool>& then = {});

    void buy();
    void sellAgain(const Order& order);
    void askStore();
    void onPurchaseAnswer(const ServiceAnswer& answer);
    void onValidatePurchase(bool isValid);
    void fail(const std::string& why);
    void finishPendingOrder(const Order& order);

    std::vector<Order> _myPurchases;  // owned, as far as the store has told
    bool knowsPurchases = false;      // the store has told, and is not being asked again
    std::optional<TransactionOptionModel> _item;
    std::string packageName, reason;  // of the purchase under way; empty without one
    std::optional<Order> _purchase;   // its order, once there is one
    bool waitsForStart = false;       // the purchase
    bool isCheckDue = false;
};

#pragma once
#include "runtime/services/ServiceAnswer.h"

// Buys from Amazon's store, in the edition for it. A receipt is delivered and noted in one step, and reported as fulfilled once that is on
// the disk; one that is left open is taken further at the next start, or when another player buys the same. The server validates nothing.
class AmazonMarketController : public Owner {
public:
    static AmazonMarketController& getInstance() { return single<AmazonMarketController>(); }

    void create() { getPurchaseUpdates(); }
    void getPurchaseUpdates();

    // Ends in one MOBILE_COMPLETE or MOBILE_FAIL, after it has returned.
    void callPurchase(const std::string& itemSku);
    // After MOBILE_COMPLETE, in the step in which the player gets what was bought.
    void markDelivered();

    // Writes what the store says of the gold packages into the log, and whether it knows the player.
    void loadStoreData();

private:
    void askStore(const std::string& itemSku);
    void onPurchaseResponse(const std::string& itemSku, const ServiceAnswer& answer);
    void onPurchaseUpdateResponse(const ServiceAnswer& answer);
    void fulfil(const std::string& id);

    std::string receiptId;  // of the purchase that is paid and not yet delivered
};

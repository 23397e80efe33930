#pragma once
#include "meta/store/sales/SalesModel.h"

// Which sales are on, and whether the player has taken them. The phone never calls init(), so it knows of none.
class SalesController : public Owner {
public:
    static SalesController& getInstance() { return single<SalesController>(); }

    // Asks the server for the list.
    void init();

    bool isActive(std::string_view id) { return model.getById(id); }
    bool hasPurchased(std::string_view id);  // also true of a sale that isn't on
    // Seconds until it ends, with months of 30 days and without the year; negative afterwards.
    int getSaleTime(std::string_view id);

    // Tells the server that the player has bought it.
    void savePurchase(std::string_view id);

private:
    void onSales(const Value& reply);
    void onPurchaseSaved(const Value& reply);

    SalesModel model;
};

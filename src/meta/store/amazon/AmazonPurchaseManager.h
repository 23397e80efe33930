#pragma once
#include "meta/store/transaction/AndroidPurchaseManager.h"
#include "meta/store/transaction/OrderBook.h"

// Hands over what an open receipt holds, as for an order of the other store. Gold and the deal don't make the player a paying one here.
namespace AmazonPurchaseManager {

constexpr std::string_view SUFFIX = "_rmw_amazon";  // of every SKU

constexpr std::string_view withoutSuffix(std::string_view sku) {
    return sku.ends_with(SUFFIX) ? sku.substr(0, sku.size() - SUFFIX.size()) : sku;
}

inline bool canGrant(std::string_view sku) { return AndroidPurchaseManager::canGrant(withoutSuffix(sku)); }
inline void receivePurchase(std::string_view sku) { OrderBook::deliver(std::string(withoutSuffix(sku)), false); }

}

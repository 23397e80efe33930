#pragma once
#include <string_view>

// Hands over what an order holds when nobody waits for it any more: it was paid in an earlier run, or the server was slow to validate it.
// The language of the moment doesn't matter.
namespace AndroidPurchaseManager {

bool canGrant(std::string_view sku);
// With `marksAsPaying` the server is told of the purchase, and the player counts as paying; for that a pack has its own rule.
void receivePurchase(std::string_view sku, bool marksAsPaying = true);

}

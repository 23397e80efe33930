#pragma once
#include <string>

#include "runtime/core/Callback.h"

// Who has paid for an open order. The phone's store knows only the phone, which another player may have by the time that it is delivered.
// Products go by their SKU: "gen_2".
namespace OrderBook {

// Saves the current player as the buyer, then calls `askStore` on the next step: a purchase can still complete after the game was killed.
void noteBuyer(const std::string& sku, const Callback& askStore);
bool isBuyerHere(std::string_view sku);
// A guest has signed in for the first time: the guest's orders now belong to the account.
void passToAccount(const std::string& account);

// Gives the buyer what an order holds: now, or when the buyer plays here again. `marksAsPaying`: see AndroidPurchaseManager.h.
void deliver(const std::string& sku, bool marksAsPaying = true);
// Gives the current player what was kept for them. Called at each entry to the map.
void deliverWaiting();

}

#pragma once
#include <string>

#include "runtime/core/Callback.h"

// Who has paid for an open order. The phone's store knows only the phone, which another player may have by the time that it is delivered.
// Products go by their SKU: "gen_2".
namespace OrderBook {

// Who plays now is the buyer. `askStore` is called on the next step, when that is saved: the store's window still sells after the game has
// been killed under it.
void noteBuyer(const std::string& sku, const Callback& askStore);
bool isBuyerHere(std::string_view sku);
// A guest has signed in for the first time: what he has paid for is the account's.
void passToAccount(const std::string& account);

// Hands over what an order holds, to a buyer who is away as soon as they are back.
void deliver(const std::string& sku, bool marksAsPaying = true);
// At each entry to the map.
void deliverWaiting();

}

#pragma once
#include <string>
#include <string_view>

// Who has paid for an open order. The phone's store knows only the phone, which another player may have by the time that it is delivered.
// Products go by their SKU: "gen_2".
namespace OrderBook {

// Right before the store sells it: who plays now is the buyer.
void noteBuyer(const std::string& sku);
bool isBuyerHere(std::string_view sku);
// A guest has signed in for the first time: what he has paid for is the account's.
void passToAccount(const std::string& account);

// Hands over what an order holds, to a buyer who is away as soon as they are back.
void deliver(const std::string& sku, bool marksAsPaying = true);
// At each entry to the map.
void deliverToWhoIsBack();

}

#pragma once
#include "runtime/value/Value.h"
#include "standin/SystemSheet.h"

// A product of products.json, as a phone's store sells it: its title and price depend on the player's language. One without a text for it
// is in English, and what is sold in Portuguese alone has a single text.
namespace Offer {

// On the grey sheet: "Starter Pack, US$ 0.99".
void askToPay(const Value& product, const CallbackWith<bool>& then);

}

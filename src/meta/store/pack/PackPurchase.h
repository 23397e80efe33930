#pragma once
#include <string>

#include "runtime/core/Callback.h"

// Buying a pack, from its window or from its tile in the gold store.
namespace PackPurchase {

// Notes in StoreData that a pack is asked for, with the player's level and the names of its items.
void prepare();

// `type` is of Transaction. Once it is paid the pack is granted, whatever has become of the window and the offer meanwhile, and
// `onBought` is called.
void buy(std::string_view type, const std::string& context, const Callback& onBought = {});

}

#pragma once
#include <string_view>

#include "runtime/core/Owner.h"

class Clip;
struct StoreGiftPackage;

// The clips of the gifts movie, which StoreGiftController has loaded by then.
namespace StoreGiftArt {

Ref<Clip> create(std::string_view clipName);

// Sets the clip's `$gift` and its four `$reward_` slots to what the package holds; an unknown one holds nothing.
void showContents(Clip& clip, const StoreGiftPackage* package);

}

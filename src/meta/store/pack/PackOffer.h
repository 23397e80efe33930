#pragma once
#include "runtime/core/Callback.h"

// Which pack the map offers: the starter pack to whoever has never paid; to the others the champions pack on the 3rd, 9th, 15th … day since
// their last purchase, and the super pack on the 6th, 12th …
namespace PackOffer {

constexpr int FIRST_LEVEL = 16;

// At each entry to the map. If there is an offer, it is raised in PackUtil and `onOffer` is called: at once, or later, while the map is
// free.
void choose(const Callback& onOffer);

}

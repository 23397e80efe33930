#pragma once
#include "runtime/vector/OptionalFonts.h"

namespace RussianFontUtil {

// Cyrillic letters, if the package has a font for them. None of the game's languages needs one.
inline void registerFont() { OptionalFonts::add("RussianFont"); }

}

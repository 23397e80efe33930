#pragma once
#include "runtime/vector/OptionalFonts.h"

namespace JapaneseFontUtil {

// Japanese letters, if the package has a font for them. None of the game's languages needs one.
inline void registerFont() { OptionalFonts::add("JapaneseFont"); }

}

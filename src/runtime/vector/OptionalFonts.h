#pragma once
#include <string_view>

// Fonts for other scripts, which a package may carry as art/optional-fonts/NAME.ttf. They are read only when somebody asks for them.
namespace OptionalFonts {

// From now on texts can be drawn with it. One that is missing or broken changes nothing, and nobody is told.
void add(std::string_view name);

}

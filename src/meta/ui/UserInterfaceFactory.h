#pragma once
#include <string_view>

#include "runtime/core/Owner.h"

class Clip;

namespace UserInterfaceFactory {

// A label for a UserInterfaceDescription, with this markup in it: plain, or of the UserInterfaceType USER or MEDIA. None for other types.
Ref<Clip> getDescription(std::string_view text, std::string_view type = "");

}

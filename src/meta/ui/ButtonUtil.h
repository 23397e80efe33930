#pragma once
#include "runtime/display/Button.h"

class Clip;

namespace ButtonUtil {

// A button drawn from a clip, or from one of its frames. The child "$down" is what it looks like pressed.
Ref<Button> create(std::string_view clip, double scale, int frame = 1);
Ref<Button> create(Clip& clip, double scale);

}

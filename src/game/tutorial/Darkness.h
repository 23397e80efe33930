#pragma once
#include <vector>

#include "runtime/display/Image.h"

struct Darkness {
    // Over the whole stage, but for these places. It takes all touches.
    static Ref<Image> around(const std::vector<Rect>& lit, double opacity);
};

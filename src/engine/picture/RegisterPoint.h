#pragma once
#include <string_view>

#include "runtime/display/Geometry.h"

// The nine points of a picture by which it can be placed: top, bottom, left, right, centre.
namespace RegisterPoint {

constexpr std::string_view TL = "TL", T = "T", TR = "TR", L = "L", C = "C", R = "R", BL = "BL", B = "B", BR = "BR";

inline Point getPoint(std::string_view code, const Rect& box) {
    const double across = code.ends_with('L') ? 0 : code.ends_with('R') ? 1 : 0.5;
    const double down = code.starts_with('T') ? 0 : code.starts_with('B') ? 1 : 0.5;
    return {box.x + across * box.width, box.y + down * box.height};
}

}

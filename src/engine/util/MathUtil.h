#pragma once
#include <cmath>
#include <numbers>

#include "runtime/display/Geometry.h"

namespace MathUtil {

constexpr double RADIANS = std::numbers::pi / 180, DEGREES = 180 / std::numbers::pi;

constexpr double d2r(double degrees) { return degrees * RADIANS; }
constexpr double r2d(double radians) { return radians * DEGREES; }

// Cuts off the fraction first: -3.7 gives 3.
inline int abs(double value) { return std::abs(int(value)); }

// The direction from `to` to `from`, in radians.
inline double getAngleBetweenPoints(Point from, Point to) { return std::atan2(from.y - to.y, from.x - to.x); }

}

#pragma once
#include <string_view>

#include "runtime/display/Image.h"

// How many pixels a unit of the map has.
namespace MapScale {

constexpr double WIDTH = 760;  // of every section, in units

// The land is as wide as the screen, so that the road is seen whole and no level lies beyond the edge.
double land();
// What stands on the land: larger than that where the screen is small, for fingers are not.
double pieces();

// A clip of the map as a piece.
Ref<Texture> draw(std::string_view clip);
// An image that takes no touches, and turns and scales about its middle, which lies at `place`.
Ref<Image> decoration(const Ref<Texture>& texture, Point place);

}

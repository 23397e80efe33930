#pragma once
#include <string_view>

#include "engine/picture/BitmapDataUtil.h"
#include "runtime/display/Image.h"

// The small pictures of the map. A unit of the map has BitmapDataUtil::SCALE pixels.
namespace MapArt {

constexpr double WIDTH = 760;  // of every section, in units; a phone shows a part of it
double width();                // the same in pixels

// A clip as a texture that all share.
Ref<Texture> draw(std::string_view clip);
// An image that takes no touches, and turns and scales about its middle, which lies at `place`.
Ref<Image> decoration(const Ref<Texture>& texture, Point place);

}

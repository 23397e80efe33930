#pragma once
#include <optional>

#include "runtime/display/Bitmap.h"
#include "runtime/display/DisplayObject.h"

// Draws a part of the display tree into pixels: clips with everything in them, rectangles, images. The object's own place, scale and
// rotation are not applied; `matrix` leads from its coordinates to the pixels.
namespace Raster {

void draw(const DisplayObject& object, Bitmap& into, const Matrix& matrix);

}

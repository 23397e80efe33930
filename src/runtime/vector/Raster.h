#pragma once
#include <optional>

#include "runtime/display/Bitmap.h"
#include "runtime/display/DisplayObject.h"

// Draws a part of the display tree into pixels: clips with everything in them, rectangles, images. The object's own place, scale and
// rotation are not applied; `matrix` leads from its coordinates to the pixels.
namespace Raster {

// Without `smoothing`, images that are scaled show their pixels.
void draw(const DisplayObject& object, Bitmap& into, const Matrix& matrix, bool smoothing = true);
// The same for the screen, on the worker's thread.
Ref<Page> drawLater(const DisplayObject& object, int width, int height, const Matrix& matrix);

enum class BlendMode { normal, add, multiply, screen };

// Lays `area` of the layer over the same pixels of the other bitmap.
void blend(const Bitmap& layer, Bitmap& into, BlendMode mode, const Rect& area);

}

#pragma once
#include "runtime/display/Image.h"
#include "runtime/display/Quad.h"

// Plain shapes, not yet placed anywhere.
namespace GraphicsUtil {

inline Ref<Quad> getRectangle(uint32_t color, double opacity, double width, double height, double x = 0, double y = 0) {
    return make<Quad>(Rect{x, y, width, height}, color, opacity);
}

// Around the point x, y.
Ref<Image> getCircle(uint32_t color, double opacity, double radius, double x = 0, double y = 0);

}

/*
 * Draws a white disc with a soft edge into a bitmap, then tints and places it as an image.
 */
#include "engine/util/GraphicsUtil.h"

Ref<Image> GraphicsUtil::getCircle(uint32_t color, double opacity, double radius, double x, double y) {
    const int size = int(std::ceil(radius * 2));
    Bitmap white(size, size);
    for (int row = 0; row < size; row++) {
        for (int column = 0; column < size; column++) {
            const double distance = std::hypot(column + 0.5 - radius, row + 0.5 - radius);
            // The edge fades across one pixel: with radius 10, a pixel whose middle is 10 away is
            // half covered and gets 128.
            const auto covered = uint32_t(std::clamp(radius + 0.5 - distance, 0.0, 1.0) * 255 + 0.5);
            // Puts the same byte into all four channels: 128 becomes 0x80808080.
            white.pixels[size_t(row) * size_t(size) + size_t(column)] = covered * 0x01010101u;
        }
    }
    const auto circle = make<Image>(make<Texture>(std::move(white)));
    circle->color = color;
    circle->alpha = opacity;
    circle->x = x - radius;
    circle->y = y - radius;
    return circle;
}

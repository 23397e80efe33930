#include "engine/picture/BitmapFactory.h"

#include <stdexcept>

#include "runtime/core/Text.h"
#include "runtime/vector/Raster.h"

namespace {

constexpr int LARGEST_SIDE = 16384;

uint32_t multiplied(uint32_t color) {
    const uint32_t alpha = color >> 24;
    const auto channel = [&](int shift) { return ((color >> shift & 0xFF) * alpha + 127) / 255 << shift; };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

Rect sizeOf(const DisplayObject& display) {
    const Rect bounds = display.bounds();
    return {0, 0, bounds.width, bounds.height};
}

}

BitmapFactory& BitmapFactory::getInstance() {
    static BitmapFactory one;
    return one;
}

void BitmapFactory::check(const Rect& area) {
    const auto fits = [](double side) { return side >= 1 && side <= LARGEST_SIDE; };
    if (!fits(area.width) || !fits(area.height))
        throw std::invalid_argument(Text::join("No bitmap can be ", area.width, " x ", area.height));
}

Bitmap BitmapFactory::getBitmapData(const DisplayObject& display, const DrawOptions& options, std::optional<Rect> area) {
    const Rect shown = area.value_or(sizeOf(display));
    check(shown);
    Bitmap bitmap(int(shown.width), int(shown.height),
                  multiplied(options.transparent ? options.fillColor : options.fillColor | 0xFF000000));
    Raster::draw(display, bitmap, Matrix{1, 0, 0, 1, -shown.x, -shown.y} * options.matrix);
    return bitmap;
}

Ref<Image> BitmapFactory::getBitmap(const DisplayObject& display, const DrawOptions& options, std::optional<Rect> area) {
    if (Texture::wanted) return make<Image>(make<Texture>(getBitmapData(display, options, area)));
    const Rect shown = area.value_or(sizeOf(display));
    check(shown);
    return make<Image>(make<Texture>(std::floor(shown.width), std::floor(shown.height)));
}

/*
 * Paints a display over a fill colour into a new bitmap, or wraps that bitmap as an image. Plain
 * drawings go straight onto the fill; a colour transform, a clip or a blend mode takes a detour
 * over a separate layer. Pixels are held with their colour already multiplied by alpha, so the
 * colour transform has to undo that and do it again.
 */
#include "engine/picture/BitmapFactory.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "runtime/core/Text.h"

namespace {

constexpr int LARGEST_SIDE = 16384;

// Adding 127 before the division rounds to the nearest value: 0x80FF0000 has alpha 128, its red
// becomes (255 * 128 + 127) / 255 = 128, and the result is 0x80800000.
uint32_t multiplied(uint32_t color) {
    const uint32_t alpha = color >> 24;
    const auto channel = [&](int shift) { return ((color >> shift & 0xFF) * alpha + 127) / 255 << shift; };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

// Where nothing is drawn, nothing appears.
uint32_t transformed(uint32_t pixel, const ColorTransform& transform) {
    const double alpha = pixel >> 24;
    // This also keeps the division by alpha below from meeting a zero, and an alpha offset from
    // filling the empty parts.
    if (alpha == 0) return 0;
    const auto apply = [](double value, ColorTransform::Channel channel) {
        return uint32_t(std::clamp(std::round(value * channel.multiplier + channel.offset), 0.0, 255.0));
    };
    // Takes the alpha out of a channel again: 128 at alpha 128 is 255. Halved by a multiplier it
    // rounds to 128, and is stored as 64.
    const auto plain = [&](int shift) { return (pixel >> shift & 0xFF) * 255 / alpha; };
    return multiplied(apply(alpha, transform.alpha) << 24 | apply(plain(16), transform.red) << 16 | apply(plain(8), transform.green) << 8 |
                      apply(plain(0), transform.blue));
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
    // Both ends are allowed. NaN fails the comparisons too, and so is refused.
    const auto fits = [](double side) { return side >= 1 && side <= LARGEST_SIDE; };
    if (!fits(area.width) || !fits(area.height))
        throw std::invalid_argument(Text::join("No bitmap can be ", area.width, " x ", area.height));
}

Bitmap BitmapFactory::getBitmapData(const DisplayObject& display, const DrawOptions& options, std::optional<Rect> area) {
    const Rect shown = area.value_or(sizeOf(display));
    check(shown);
    Bitmap bitmap(int(shown.width), int(shown.height),
                  multiplied(options.transparent ? options.fillColor : options.fillColor | 0xFF000000));
    // The area is measured in the bitmap's pixels, after the scale, as BitmapObject::capture
    // passes it.
    const Matrix matrix = Matrix{1, 0, 0, 1, -shown.x, -shown.y} * options.matrix;
    if (!options.colorTransform && !options.clipRect && options.blendMode == Raster::BlendMode::normal) {
        Raster::draw(display, bitmap, matrix, options.smoothing);
        return bitmap;
    }
    // The drawing gets a layer without the fill, or else the colour transform would change the
    // fill colour as well.
    Bitmap layer(bitmap.width, bitmap.height);
    Raster::draw(display, layer, matrix, options.smoothing);
    if (options.colorTransform) {
        for (auto& pixel : layer.pixels) pixel = transformed(pixel, *options.colorTransform);
    }
    Raster::blend(layer, bitmap, options.blendMode, options.clipRect.value_or(Rect{0, 0, shown.width, shown.height}));
    return bitmap;
}

Ref<Image> BitmapFactory::getBitmap(const DisplayObject& display, const DrawOptions& options, std::optional<Rect> area) {
    if (Texture::needsPixels) return make<Image>(make<Texture>(getBitmapData(display, options, area)));
    const Rect shown = area.value_or(sizeOf(display));
    // The same check and the same rounding down as with pixels, so that sizes and errors agree in
    // both modes.
    check(shown);
    return make<Image>(make<Texture>(std::floor(shown.width), std::floor(shown.height)));
}

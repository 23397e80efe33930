/*
 * Turns a scale into drawing options, and a display's bounds into a size in whole pixels. The
 * options for SCALE are stored by init, so SCALE must be set before it runs.
 */
#include "engine/picture/BitmapDataUtil.h"

#include "runtime/device/Memory.h"

void BitmapDataUtil::init() {
    bitmapDataObject = getScaledBitmapObject(SCALE);
    Memory::keepFreed();
}

DrawOptions BitmapDataUtil::getScaledBitmapObject(double scale) {
    DrawOptions options;
    options.matrix = {scale, 0, 0, scale, 0, 0};
    return options;
}

Rect BitmapDataUtil::getRectangle(const DisplayObject& display, double scale, double w, double h, double x, double y) {
    if (scale == -1) scale = SCALE;
    // 200 units at 1.1 are 220 pixels, not 220.00000000000003 and so 221.
    const auto pixels = [&](double size) { return std::ceil(size * scale - 1e-6); };
    const Rect size = display.bounds();
    // The corner passes through unscaled, only the size is multiplied: half of a width of 100 at
    // 1.2 gives 60.
    return {x, y, pixels(size.width * w), pixels(size.height * h)};
}

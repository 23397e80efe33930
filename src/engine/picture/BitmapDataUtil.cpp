#include "engine/picture/BitmapDataUtil.h"

#include <malloc.h>

void BitmapDataUtil::init() {
    bitmapDataObject = getScaledBitmapObject(SCALE);
    // The memory of one bitmap is kept for the next: asking the system anew costs each of the first windows 20 ms.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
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
    return {x, y, pixels(size.width * w), pixels(size.height * h)};
}

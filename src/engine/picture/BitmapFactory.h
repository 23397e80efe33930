#pragma once
#include <optional>

#include "runtime/display/Bitmap.h"
#include "runtime/display/Image.h"

// How a display is drawn into a bitmap.
struct DrawOptions {
    Matrix matrix;  // from the display's own coordinates to the bitmap's
    bool transparent = true;
    uint32_t fillColor = 0;  // 0xAARRGGBB, below the drawing
};

// Draws parts of the display tree into bitmaps of their own.
class BitmapFactory {
public:
    static BitmapFactory& getInstance();

    // `area` is the piece of the drawing that the bitmap shows; without it, all from the display's origin on, as large as the display is.
    // The display's own place, scale and rotation don't count. Throws when there is no such bitmap.
    Bitmap getBitmapData(const DisplayObject& display, const DrawOptions& options = {}, std::optional<Rect> area = {});

    // The same as a picture for the classic layer.
    Ref<Image> getBitmap(const DisplayObject& display, const DrawOptions& options = {}, std::optional<Rect> area = {});

    // Throws when a bitmap can't have this size: nothing to see, or too much.
    static void check(const Rect& area);
};

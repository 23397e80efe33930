#pragma once
#include <optional>

#include "runtime/display/Bitmap.h"
#include "runtime/display/Image.h"
#include "runtime/vector/Raster.h"

// What becomes of each channel of a colour, from 0 to 255.
struct ColorTransform {
    struct Channel {
        double multiplier = 1, offset = 0;
    };
    Channel red{}, green{}, blue{}, alpha{};
};

// How a display is drawn into a bitmap.
struct DrawOptions {
    Matrix matrix;  // from the display's own coordinates to the bitmap's
    bool transparent = true;
    uint32_t fillColor = 0;  // 0xAARRGGBB, below the drawing
    bool smoothing = true;   // of images that are scaled
    std::optional<ColorTransform> colorTransform;
    Raster::BlendMode blendMode = Raster::BlendMode::normal;  // with the fill colour
    std::optional<Rect> clipRect;                             // in the bitmap's pixels: nothing is drawn outside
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

#pragma once
#include <string>

#include "runtime/core/Owner.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Geometry.h"

// A picture in the memory of the graphics card, or part of one. Freed with the last texture that shows it, so "disposing" a texture is
// letting go of it.
class Page {
public:
    static constexpr size_t MOST_BYTES_A_FRAME = 8 << 20;  // that a frame has time to take over: a window on a phone

    explicit Page(Bitmap bitmap) : width(bitmap.width), height(bitmap.height), pixels(std::make_shared<Bitmap>(std::move(bitmap))) {}
    // Nothing is seen of it until it gets its pixels.
    Page(int width, int height) : width(width), height(height) {}

    const int width, height;
    Ref<const Bitmap> pixels;  // until the renderer has taken them over to the card
    Ref<void> uploaded;        // the renderer's own
    int uploadedRows = 0;

    bool isDrawn() const { return pixels || uploaded; }
};

// What an image shows: a piece of a page and the size it has by itself. Without a window there are no pages, only names and sizes.
class Texture {
public:
    Texture() = default;
    Texture(double width, double height) : width(width), height(height) {}
    // The whole bitmap. `margin` pixels around it are clear and not part of the size: they keep edges smooth while the picture moves.
    explicit Texture(Bitmap bitmap, int margin = 0);
    // A region of a page, in pixels.
    Texture(Ref<Page> page, Rect region, double width, double height, int margin = 0);

    std::string name;
    Ref<Page> page;
    Rect region;
    int margin = 0;
    double width = 0, height = 0;

    // The piece of this texture that covers `area` of its size.
    Ref<Texture> part(const Rect& area) const;

    // Set while there is a window: only then does anybody have to draw pixels.
    static inline bool wanted = false;
};

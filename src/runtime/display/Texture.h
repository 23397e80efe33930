#pragma once
#include <deque>
#include <string>

#include "runtime/core/Owner.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Geometry.h"

// A picture in the memory of the graphics card, or part of one. Freed with the last texture that shows it, so "disposing" a texture is
// letting go of it.
class Page {
public:
    static constexpr size_t MOST_BYTES_A_FRAME = 8 << 20;  // that one frame has time to upload: a window on a phone

    explicit Page(Bitmap bitmap) : Page(bitmap.width, bitmap.height) { add(std::make_shared<Bitmap>(std::move(bitmap))); }
    // Invisible until it gets its pixels.
    Page(int width, int height) : width(width), height(height) {}

    const int width, height;

    // Adds its next rows, from the top down. Most pictures come in one piece; a large page comes in strips, to save memory.
    void add(Ref<const Bitmap> rows) {
        isAwaited = true;
        strips.push_back(std::move(rows));
    }
    // Works also while rows are missing.
    void clear() {
        strips.clear();
        uploaded = nullptr;
        topOfStrips = uploadedRows = 0;
        isAwaited = false;
    }
    bool isDrawn() const { return isAwaited || uploaded; }
    // True while rows are still to come. Once it is false, they only wait for their upload.
    bool isBeingRead() const {
        int rows = topOfStrips;
        for (const auto& strip : strips) rows += strip->height;
        return isAwaited && rows < height;
    }
    // The whole picture. None before it is drawn, when it came in several pieces, and once it is uploaded.
    Ref<const Bitmap> pixels() const { return !strips.empty() && strips.front()->height == height ? strips.front() : nullptr; }

    bool isAwaited = false;                // rows have yet to come or to be uploaded; frames that show it wait for them
    std::deque<Ref<const Bitmap>> strips;  // that wait for their upload; the first one may be uploaded in part
    int topOfStrips = 0;                   // the row at which they begin
    Ref<void> uploaded;                    // the renderer's own
    int uploadedRows = 0;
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

    // Set while there is a window. Without one, textures need no pixels.
    static inline bool needsPixels = false;
};

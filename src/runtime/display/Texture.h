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
    static constexpr size_t MOST_BYTES_A_FRAME = 8 << 20;  // that a frame has time to take over: a window on a phone

    explicit Page(Bitmap bitmap) : Page(bitmap.width, bitmap.height) { add(std::make_shared<Bitmap>(std::move(bitmap))); }
    // Nothing is seen of it until it gets its pixels.
    Page(int width, int height) : width(width), height(height) {}

    const int width, height;

    // Its next rows, from the top on. Most pictures come as one; of a large page that would take as much memory again as its texture.
    void add(Ref<const Bitmap> rows) {
        isAwaited = true;
        strips.push_back(std::move(rows));
    }
    // Also when not all of it has come.
    void clear() {
        strips.clear();
        uploaded = nullptr;
        topOfStrips = uploadedRows = 0;
        isAwaited = false;
    }
    bool isDrawn() const { return isAwaited || uploaded; }
    // All of them, as long as the renderer hasn't taken them over to the card.
    Ref<const Bitmap> pixels() const { return !strips.empty() && strips.front()->height == height ? strips.front() : nullptr; }

    bool isAwaited = false;                // there is more to come or to take over, and no frame that shows it is drawn without
    std::deque<Ref<const Bitmap>> strips;  // that have come, the first one in part taken over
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

    // Set while there is a window: only then does anybody have to draw pixels.
    static inline bool needsPixels = false;
};

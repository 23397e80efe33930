#pragma once
#include <cairo.h>

#include <functional>
#include <vector>

#include "runtime/display/Painter.h"

namespace svg {
class Art;
}

// What is to be drawn into pixels, noted down: shapes as shapes, textures from their pages. It holds all that it needs, so the drawing may
// follow on another thread while the clips it was taken from change or go.
class PaintList : public Painter {
public:
    bool smoothing = true;  // of pictures that are scaled

    void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) override;
    void fill(const Rect& area, const Look& look, uint32_t color) override;
    void clip(const Rect& area, const Look& look) override;
    void unclip() override;
    void shapes(const Ref<const svg::Art>& art, const Look& look);
    // What is painted until the matching call fades as one, however it overlaps.
    void beginLayer(const Rect& pixels);
    void endLayer(double alpha);

    void draw(Bitmap& into) const;

private:
    std::vector<std::function<void(cairo_t*)>> strokes;
};

// A page that the worker draws. Nothing is seen of it until then.
Ref<Page> drawLater(PaintList list, int width, int height);

#pragma once
#include <cairo.h>

#include "runtime/display/Painter.h"

namespace svg {
class Art;
}

// Paints into pixels in memory: shapes as shapes, textures from their pages.
class PixelPainter : public Painter {
public:
    explicit PixelPainter(Bitmap& into);
    ~PixelPainter() override;

    bool smoothing = true;  // of pictures that are scaled

    void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) override;
    void fill(const Rect& area, const Look& look, uint32_t color) override;
    void clip(const Rect& area, const Look& look) override;
    void unclip() override;

    void shapes(const svg::Art& art, const Look& look);
    void pixels(const Bitmap& layer, cairo_operator_t how);
    // What is painted until the matching call fades as one, however it overlaps.
    void beginLayer(const Rect& pixels);
    void endLayer(double alpha);

private:
    cairo_surface_t* surface;
    cairo_t* to;
};

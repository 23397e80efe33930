/*
 * Renders display objects by letting them paint into a PaintList, which is then replayed at once
 * into a bitmap or given to the worker; blend combines two finished bitmaps through cairo.
 */
#include "runtime/vector/Raster.h"

#include "runtime/display/PixelSurface.h"
#include "runtime/vector/PaintList.h"

void Raster::draw(const DisplayObject& object, Bitmap& into, const Matrix& matrix, bool smoothing) {
    if (into.pixels.empty()) return;
    PaintList list;
    list.smoothing = smoothing;
    object.paintContents(list, matrix);
    list.draw(into);
}

Ref<Page> Raster::drawLater(const DisplayObject& object, int width, int height, const Matrix& matrix) {
    PaintList list;
    object.paintContents(list, matrix);
    return ::drawLater(std::move(list), width, height);
}

void Raster::blend(const Bitmap& layer, Bitmap& into, BlendMode mode, const Rect& area) {
    // Indexed by BlendMode, so the order has to follow that of the enum: multiply is 2 and finds
    // CAIRO_OPERATOR_MULTIPLY.
    static constexpr cairo_operator_t OPERATORS[] = {CAIRO_OPERATOR_OVER, CAIRO_OPERATOR_ADD, CAIRO_OPERATOR_MULTIPLY,
                                                     CAIRO_OPERATOR_SCREEN};
    const PixelSurface source(layer), surface(into);
    auto* const to = cairo_create(surface);
    cairo_rectangle(to, area.x, area.y, area.width, area.height);
    cairo_clip(to);
    cairo_set_source_surface(to, source, 0, 0);
    cairo_set_operator(to, OPERATORS[int(mode)]);
    cairo_paint(to);
    cairo_destroy(to);
}

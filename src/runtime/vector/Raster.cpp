#include "runtime/vector/Raster.h"

#include "runtime/display/Worker.h"
#include "runtime/vector/PaintList.h"
#include "runtime/vector/PixelSurface.h"

void Raster::draw(const DisplayObject& object, Bitmap& into, const Matrix& matrix, bool smoothing) {
    if (into.pixels.empty()) return;
    PaintList list;
    list.smoothing = smoothing;
    object.paintContents(list, matrix);
    list.draw(into);
}

Ref<Page> Raster::drawLater(const DisplayObject& object, int width, int height, const Matrix& matrix) {
    const auto page = make<Page>(width, height);
    const auto bitmap = std::make_shared<Bitmap>();
    const auto list = std::make_shared<PaintList>();
    object.paintContents(*list, matrix);
    const auto draw = [=, shown = std::weak_ptr(page)] {
        if (shown.expired()) return;
        *bitmap = Bitmap(width, height);
        list->draw(*bitmap);
    };
    const auto show = [bitmap, shown = std::weak_ptr(page)] {
        if (const auto page = shown.lock()) page->pixels = bitmap;
    };
    Worker::run(draw, show);
    return page;
}

void Raster::blend(const Bitmap& layer, Bitmap& into, BlendMode mode, const Rect& area) {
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

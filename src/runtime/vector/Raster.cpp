#include "runtime/vector/Raster.h"

#include "runtime/core/Log.h"
#include "runtime/vector/PixelPainter.h"
#include "runtime/vector/svg/Art.h"

namespace {

// The bitmap's own pixels, not a copy. cairo has no kind of surface that is only read.
cairo_surface_t* surfaceOn(const Bitmap& bitmap) {
    auto* const bytes = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(bitmap.pixels.data()));
    return cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, bitmap.width, bitmap.height, bitmap.width * 4);
}

}

void Raster::draw(const DisplayObject& object, Bitmap& into, const Matrix& matrix, bool smoothing) {
    if (into.pixels.empty()) return;
    PixelPainter painter(into);
    painter.smoothing = smoothing;
    object.paintContents(painter, matrix);
}

void Raster::blend(const Bitmap& layer, Bitmap& into, BlendMode mode, const Rect& area) {
    static constexpr cairo_operator_t OPERATORS[] = {CAIRO_OPERATOR_OVER, CAIRO_OPERATOR_ADD, CAIRO_OPERATOR_MULTIPLY,
                                                     CAIRO_OPERATOR_SCREEN};
    PixelPainter painter(into);
    painter.clip(area, {});
    painter.pixels(layer, OPERATORS[int(mode)]);
    painter.unclip();
}

PixelPainter::PixelPainter(Bitmap& into) : surface(surfaceOn(into)), to(cairo_create(surface)) {}

PixelPainter::~PixelPainter() {
    cairo_destroy(to);
    cairo_surface_finish(surface);
    cairo_surface_destroy(surface);
}

void PixelPainter::shapes(const svg::Art& art, const Look& look) {
    const auto matrix = svg::cairoMatrix(look.matrix);
    cairo_set_matrix(to, &matrix);
    art.draw(to, look.alpha);
}

void PixelPainter::picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) {
    if (!texture.page || texture.region.isEmpty() || area.isEmpty()) return;
    auto& page = texture.page->pixels;
    if (page.pixels.empty()) return trace("[ART] ", texture.name, " is on the graphics card already and can't be drawn into a picture");
    cairo_save(to);
    const auto& region = texture.region;
    const auto matrix =
        svg::cairoMatrix(look.matrix * Matrix{area.width / region.width, 0, 0, area.height / region.height, area.x, area.y});
    cairo_set_matrix(to, &matrix);
    cairo_rectangle(to, 0, 0, region.width, region.height);
    cairo_clip(to);
    auto* source = surfaceOn(page);
    if (color != 0xFFFFFF) cairo_push_group(to);
    cairo_set_source_surface(to, source, -region.x, -region.y);
    cairo_pattern_set_extend(cairo_get_source(to), CAIRO_EXTEND_PAD);
    if (!smoothing) cairo_pattern_set_filter(cairo_get_source(to), CAIRO_FILTER_NEAREST);
    cairo_paint_with_alpha(to, look.alpha);
    if (color != 0xFFFFFF) {
        // Colours multiply, and the picture's own shape stays.
        cairo_pattern_t* plain = cairo_pop_group(to);
        cairo_push_group(to);
        cairo_set_source(to, plain);
        cairo_paint(to);
        cairo_set_operator(to, CAIRO_OPERATOR_MULTIPLY);
        cairo_set_source_rgb(to, (color >> 16 & 255) / 255., (color >> 8 & 255) / 255., (color & 255) / 255.);
        cairo_mask(to, plain);
        cairo_pattern_destroy(plain);
        cairo_pop_group_to_source(to);
        cairo_set_operator(to, CAIRO_OPERATOR_OVER);
        cairo_paint(to);
    }
    cairo_restore(to);
    cairo_surface_finish(source);
    cairo_surface_destroy(source);
}

void PixelPainter::pixels(const Bitmap& layer, cairo_operator_t how) {
    auto* source = surfaceOn(layer);
    cairo_save(to);
    cairo_identity_matrix(to);
    cairo_set_source_surface(to, source, 0, 0);
    cairo_set_operator(to, how);
    cairo_paint(to);
    cairo_restore(to);
    cairo_surface_finish(source);
    cairo_surface_destroy(source);
}

void PixelPainter::fill(const Rect& area, const Look& look, uint32_t color) {
    const auto matrix = svg::cairoMatrix(look.matrix);
    cairo_set_matrix(to, &matrix);
    cairo_set_source_rgba(to, (color >> 16 & 255) / 255., (color >> 8 & 255) / 255., (color & 255) / 255., look.alpha);
    cairo_rectangle(to, area.x, area.y, area.width, area.height);
    cairo_fill(to);
}

void PixelPainter::clip(const Rect& area, const Look& look) {
    cairo_save(to);
    const auto matrix = svg::cairoMatrix(look.matrix);
    cairo_set_matrix(to, &matrix);
    cairo_rectangle(to, area.x, area.y, area.width, area.height);
    cairo_clip(to);
}

void PixelPainter::unclip() { cairo_restore(to); }

void PixelPainter::beginLayer(const Rect& pixels) {
    cairo_save(to);
    cairo_identity_matrix(to);
    const double x = std::floor(pixels.x), y = std::floor(pixels.y);
    cairo_rectangle(to, x, y, std::ceil(pixels.x + pixels.width) - x, std::ceil(pixels.y + pixels.height) - y);
    cairo_clip(to);
    cairo_push_group(to);
}

void PixelPainter::endLayer(double alpha) {
    cairo_pop_group_to_source(to);
    cairo_paint_with_alpha(to, alpha);
    cairo_restore(to);
}

/*
 * Painting calls are noted down as closures over a cairo context and replayed in the same order by
 * PaintList::draw, on whichever thread calls it. Calls that open something (clip, beginLayer)
 * leave a cairo_save behind that the matching unclip or endLayer has to undo, so they must nest
 * properly. drawLater hands a finished list to the Worker and returns the page at once; its pixels
 * follow when the drawing is done. The counter `waiting` is shared by all such jobs and tells how
 * many bytes are on their way.
 */
#include "runtime/vector/PaintList.h"

#include <algorithm>
#include <atomic>

#include "runtime/core/Log.h"
#include "runtime/device/Memory.h"
#include "runtime/display/PixelSurface.h"
#include "runtime/display/Worker.h"
#include "runtime/vector/svg/Art.h"

void PaintList::draw(Bitmap& into) const {
    const PixelSurface surface(into);
    auto* const to = cairo_create(surface);
    for (const auto& stroke : strokes) stroke(to);
    cairo_destroy(to);
}

void PaintList::shapes(const Ref<const svg::Art>& art, const Look& look) {
    strokes.push_back([art, look](cairo_t* to) {
        const auto matrix = svg::cairoMatrix(look.matrix);
        cairo_set_matrix(to, &matrix);
        art->draw(to, look.alpha);
    });
}

void PaintList::picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) {
    if (!texture.page || texture.region.isEmpty() || area.isEmpty()) return;
    const auto page = texture.page->pixels();
    if (!page) return trace("[ART] ", texture.name, " has no pixels in memory and can't be drawn into a picture");
    const auto& region = texture.region;
    // Coordinates run in pixels of the region, from 0 to its width and height, and are stretched
    // to the area: a region 64 wide in an area 128 wide gives a scale of 2. The test for empty
    // ones above keeps this from dividing by zero.
    const auto place = svg::cairoMatrix(look.matrix * Matrix{area.width / region.width, 0, 0, area.height / region.height, area.x, area.y});
    strokes.push_back([=, alpha = look.alpha, smoothing = smoothing](cairo_t* to) {
        cairo_save(to);
        cairo_set_matrix(to, &place);
        cairo_rectangle(to, 0, 0, region.width, region.height);
        cairo_clip(to);
        const PixelSurface source(*page);
        if (color != 0xFFFFFF) cairo_push_group(to);
        cairo_set_source_surface(to, source, -region.x, -region.y);
        cairo_pattern_set_extend(cairo_get_source(to), CAIRO_EXTEND_PAD);
        if (!smoothing) cairo_pattern_set_filter(cairo_get_source(to), CAIRO_FILTER_NEAREST);
        cairo_paint_with_alpha(to, alpha);
        if (color != 0xFFFFFF) {
            // Colours multiply, and the picture's own shape stays.
            cairo_pattern_t* plain = cairo_pop_group(to);
            // Multiplying happens in a group that holds nothing but the picture; done straight on
            // the target, it would also take in the colours already painted there.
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
    });
}

void PaintList::fill(const Rect& area, const Look& look, uint32_t color) {
    strokes.push_back([=](cairo_t* to) {
        const auto matrix = svg::cairoMatrix(look.matrix);
        cairo_set_matrix(to, &matrix);
        cairo_set_source_rgba(to, (color >> 16 & 255) / 255., (color >> 8 & 255) / 255., (color & 255) / 255., look.alpha);
        cairo_rectangle(to, area.x, area.y, area.width, area.height);
        cairo_fill(to);
    });
}

void PaintList::clip(const Rect& area, const Look& look) {
    strokes.push_back([=](cairo_t* to) {
        cairo_save(to);
        const auto matrix = svg::cairoMatrix(look.matrix);
        cairo_set_matrix(to, &matrix);
        cairo_rectangle(to, area.x, area.y, area.width, area.height);
        cairo_clip(to);
    });
}

// Undoes the cairo_save of clip, and with it the matrix that clip set.
void PaintList::unclip() { strokes.push_back(cairo_restore); }

// Works in whole pixels of the target, rounded outwards: x 10.3 with width 5.2 covers 10 to 16.
// The clip keeps the group as small as that.
void PaintList::beginLayer(const Rect& pixels) {
    strokes.push_back([=](cairo_t* to) {
        cairo_save(to);
        cairo_identity_matrix(to);
        const double x = std::floor(pixels.x), y = std::floor(pixels.y);
        cairo_rectangle(to, x, y, std::ceil(pixels.x + pixels.width) - x, std::ceil(pixels.y + pixels.height) - y);
        cairo_clip(to);
        cairo_push_group(to);
    });
}

void PaintList::endLayer(double alpha) {
    strokes.push_back([=](cairo_t* to) {
        cairo_pop_group_to_source(to);
        cairo_paint_with_alpha(to, alpha);
        cairo_restore(to);
    });
}

// Bytes of pictures that have been drawn and not yet handed over. Those of one window go to the card together.
static std::atomic<size_t> waiting = 0;

Ref<Page> drawLater(PaintList list, int width, int height) {
    const auto page = make<Page>(width, height);
    const auto bitmap = std::make_shared<Bitmap>();
    const auto draw = [=, drawing = std::make_shared<PaintList>(std::move(list)), shown = std::weak_ptr(page)] {
        if (shown.expired()) return;
        *bitmap = Bitmap(width, height);
        drawing->draw(*bitmap);
        const size_t own = bitmap->pixels.size() * 4;
        // The sum of all waiting bytes counts up to the cap for one frame, but a single bitmap
        // larger than the cap still gets its full size.
        Memory::preallocate(std::max(own, std::min(waiting += own, Page::MOST_BYTES_A_FRAME)));
    };
    const auto show = [bitmap, shown = std::weak_ptr(page)] {
        // Takes off what draw added, before looking whether the page still lives, or the count
        // would never come down for pages dropped in between.
        waiting -= bitmap->pixels.size() * 4;
        if (const auto page = shown.lock()) page->add(bitmap);
    };
    Worker::run(draw, show);
    return page;
}

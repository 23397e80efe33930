/*
 * Turns a walk over the display tree into triangles and hands them to SDL. collect() lets the tree
 * call picture(), fill(), clip() and unclip(), and what is visible ends up in `next` through
 * add(). submit() then draws `next`, and draw() swaps it with `shown`, so that the following frame
 * can be compared with it. Pages are sent to the card on the way, within a budget of bytes, and a
 * visible page that is still awaited holds the whole frame back.
 */
#include "runtime/gpu/Renderer.h"

#include <SDL_hints.h>

#include <array>
#include <cstring>
#include <stdexcept>

#include "runtime/core/Log.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/gpu/TextureStore.h"

namespace {

struct Edges {
    float left, top, right, bottom;
};
Edges edgesOf(const Rect& rect) { return {float(rect.x), float(rect.y), float(rect.x + rect.width), float(rect.y + rect.height)}; }

// Four corners. A cut adds half as many at most.
struct Polygon {
    // Starting from 4, the four cuts in add() leave at most 6, 9, 13 and 19 corners.
    std::array<SDL_Vertex, 20> corners;
    size_t count = 4;

    // Keeps the side where `distance` is not negative.
    template <class Distance>
    void cut(Distance distance) {
        const Polygon whole = *this;
        count = 0;
        for (size_t i = 0; i < whole.count; i++) {
            const auto &from = whole.corners[i], &to = whole.corners[(i + 1) % whole.count];
            const float begin = distance(from.position), end = distance(to.position);
            if (begin >= 0) corners[count++] = from;
            // Both ends on one side: the edge crosses nothing. Past this line the signs differ, so
            // `begin - end` isn't zero; distances of 3 and -1 put the new corner at 0.75 of the
            // way.
            if ((begin < 0) == (end < 0)) continue;
            const float way = begin / (begin - end);
            const auto between = [way](SDL_FPoint a, SDL_FPoint b) { return SDL_FPoint{a.x + (b.x - a.x) * way, a.y + (b.y - a.y) * way}; };
            corners[count++] = {between(from.position, to.position), from.color, between(from.tex_coord, to.tex_coord)};
        }
    }
};

}

Renderer::Renderer(const Ref<SDL_Window>& window, int width, int height) : screen{0, 0, double(width), double(height)} {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    auto* made = SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!made) throw std::runtime_error(Text::join("No OpenGL to draw with: ", SDL_GetError()));
    // The deleter holds the window, which therefore outlives its renderer.
    renderer = {made, [window](SDL_Renderer* old) { SDL_DestroyRenderer(old); }};
    textures = std::make_shared<TextureStore>(renderer);

    // Where the desktop gives the window another size, the picture is fitted in.
    SDL_RenderSetLogicalSize(made, width, height);
    // The source is added as it is, and what lies below is dimmed by the source's opacity. With an
    // opacity of 0 this is plain addition, which is how light is drawn.
    premultiplied = SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    SDL_SetRenderDrawBlendMode(made, premultiplied);
}

bool Renderer::Frame::operator==(const Frame& other) const {
    // The last run ends at the number of corners, so equal runs mean equally long lists and the
    // comparison stays within both.
    return runs == other.runs &&
           (runs.empty() || std::memcmp(corners.data(), other.corners.data(), corners.size() * sizeof(SDL_Vertex)) == 0);
}

bool Renderer::draw(const DisplayObject& tree) {
    uploadBudget = Page::MOST_BYTES_A_FRAME;
    collect(tree);
    // The order matters: an incomplete frame returns before `isStale` is reset, so the demand to
    // redraw lasts until a complete one comes.
    if (isIncomplete || (!std::exchange(isStale, false) && next == shown)) return false;
    submit();
    SDL_RenderPresent(renderer.get());
    std::swap(next, shown);
    return true;
}

Bitmap Renderer::photograph(const DisplayObject& tree) {
    uploadBudget = INT32_MAX;
    collect(tree);
    submit();
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer.get(), &width, &height);
    Bitmap photo(width, height);
    SDL_RenderReadPixels(renderer.get(), nullptr, SDL_PIXELFORMAT_ARGB8888, photo.pixels.data(), width * 4);
    // The photo was drawn over the renderer's picture, while `shown` still describes the frame
    // before it.
    forget();
    return photo;
}

void Renderer::collect(const DisplayObject& tree) {
    next.corners.clear();
    next.runs.clear();
    isIncomplete = false;
    clips.assign(1, screen);
    tree.show(*this, {});
}

void Renderer::submit() const {
    SDL_SetRenderDrawColor(renderer.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer.get());
    size_t begin = 0;
    for (const auto& [page, end] : next.runs) {
        SDL_RenderGeometry(renderer.get(), page, &next.corners[begin], int(end - begin), nullptr, 0);
        begin = end;
    }
}

void Renderer::picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) {
    if (!texture.page || texture.region.isEmpty()) return;
    auto* page = upload(*texture.page);
    if (!page) {
        // A page that waits for nothing, such as one cleared after a failed upload, is left out
        // and doesn't hold the frame back, and neither does one outside the clip.
        isIncomplete |= texture.page->isAwaited && !(look.matrix * area).within(clips.back()).isEmpty();
        return;
    }
    const auto& region = texture.region;
    // The margin is drawn around the area at the picture's own scale: 2 pixels beside a region of
    // 100 that is shown 50 wide add 1 on each side.
    const double margin = texture.margin, across = margin * area.width / region.width, down = margin * area.height / region.height;
    const double perX = 1.0 / texture.page->width, perY = 1.0 / texture.page->height;
    add(page, {area.x - across, area.y - down, area.width + 2 * across, area.height + 2 * down},
        {(region.x - margin) * perX, (region.y - margin) * perY, (region.width + 2 * margin) * perX, (region.height + 2 * margin) * perY},
        look, color);
}

void Renderer::fill(const Rect& area, const Look& look, uint32_t color) { add(nullptr, area, {}, look, color); }

void Renderer::clip(const Rect& area, const Look& look) { clips.push_back((look.matrix * area).within(clips.back())); }

void Renderer::unclip() { clips.pop_back(); }

void Renderer::add(SDL_Texture* page, const Rect& area, const Rect& piece, const Look& look, uint32_t color) {
    const Matrix& matrix = look.matrix;
    const Point origin = matrix * Point{area.x, area.y};
    const float x = float(origin.x), acrossX = float(matrix.a * area.width), downX = float(matrix.c * area.height);
    const float y = float(origin.y), acrossY = float(matrix.b * area.width), downY = float(matrix.d * area.height);
    // Negative sides, from turned or mirrored objects, extend the box to the left or top: with x
    // 100, across -40 and down 10 it reaches from 60 to 110.
    const Edges box{x + std::min(acrossX, 0.f) + std::min(downX, 0.f), y + std::min(acrossY, 0.f) + std::min(downY, 0.f),
                    x + std::max(acrossX, 0.f) + std::max(downX, 0.f), y + std::max(acrossY, 0.f) + std::max(downY, 0.f)};
    const Edges limit = edgesOf(clips.back());
    // Returning here also leaves the runs alone, so an unseen picture doesn't split a draw call.
    if (std::max(box.left, limit.left) >= std::min(box.right, limit.right)) return;
    if (std::max(box.top, limit.top) >= std::min(box.bottom, limit.bottom)) return;

    // Fading dims the colours as well, for they are multiplied by their opacity. Light has colours and no opacity.
    const double alpha = std::clamp(look.alpha, 0.0, 1.0);
    const auto shade = [&](uint32_t channel) { return uint8_t((channel & 255) * alpha + 0.5); };
    const SDL_Color tint{shade(color >> 16), shade(color >> 8), shade(color), look.shines ? uint8_t(0) : shade(255)};
    const Edges from = edgesOf(piece);
    const SDL_Vertex topLeft{{x, y}, tint, {from.left, from.top}}, topRight{{x + acrossX, y + acrossY}, tint, {from.right, from.top}},
        bottomRight{{x + acrossX + downX, y + acrossY + downY}, tint, {from.right, from.bottom}},
        bottomLeft{{x + downX, y + downY}, tint, {from.left, from.bottom}};

    auto& [corners, runs] = next;
    if (box.left >= limit.left && box.top >= limit.top && box.right <= limit.right && box.bottom <= limit.bottom) {
        corners.insert(corners.end(), {topLeft, topRight, bottomRight, topLeft, bottomRight, bottomLeft});
    } else {
        Polygon shape{{topLeft, topRight, bottomRight, bottomLeft}};
        shape.cut([&](SDL_FPoint p) { return p.x - limit.left; });
        shape.cut([&](SDL_FPoint p) { return p.y - limit.top; });
        shape.cut([&](SDL_FPoint p) { return limit.right - p.x; });
        shape.cut([&](SDL_FPoint p) { return limit.bottom - p.y; });
        // A fan around the first corner: 5 corners make 3 triangles, and a shape that was cut away
        // makes none.
        for (size_t i = 2; i < shape.count; i++) corners.insert(corners.end(), {shape.corners[0], shape.corners[i - 1], shape.corners[i]});
    }
    // Only neighbours are joined, for the drawing order decides what covers what.
    if (runs.empty() || runs.back().page != page) runs.push_back({page, 0});
    runs.back().end = corners.size();
}

SDL_Texture* Renderer::upload(Page& page) {
    while (!page.strips.empty() && send(page))
        ;
    return page.isAwaited ? nullptr : static_cast<SDL_Texture*>(page.uploaded.get());
}

// Small pictures are uploaded at once, for they may replace a visible one. Large ones are uploaded in parts, and shown when complete. True
// when the first strip has been uploaded as a whole.
bool Renderer::send(Page& page) {
    constexpr int SMALL = 256 << 10;
    const auto& strip = *page.strips.front();
    const int row = page.width * 4, begin = page.uploadedRows - page.topOfStrips, left = strip.height - begin;
    // At 1024 pixels a row takes 4096 bytes, so 64 rows or fewer go at once even when the budget
    // is spent. That can push the budget below zero, and larger pieces then get no rows until the
    // next frame.
    const int rows = row * left <= SMALL ? left : std::min(left, uploadBudget / row);
    if (rows <= 0) return false;
    if (!page.uploaded) {
        forget();  // a new texture can get a freed one's address, and the frame would look unchanged
        page.uploaded = textures->take(page.width, page.height);
    }
    auto* const texture = static_cast<SDL_Texture*>(page.uploaded.get());
    const SDL_Rect part{0, page.uploadedRows, page.width, rows};
    if (!texture || SDL_UpdateTexture(texture, &part, &strip.pixels[size_t(begin) * size_t(page.width)], row) != 0) {
        trace("[GPU] no room for a picture of ", page.width, " × ", page.height, ": ", SDL_GetError());
        // Afterwards the page counts as neither awaited nor uploaded: it draws nothing, and frames
        // go on without it.
        page.clear();
        return false;
    }
    SDL_SetTextureBlendMode(texture, premultiplied);
    uploadBudget -= rows * row;
    page.uploadedRows += rows;
    if (rows < left) return false;
    page.strips.pop_front();
    page.topOfStrips = page.uploadedRows;
    // Stays true between strips, so upload() hands out no half-filled page.
    page.isAwaited = page.uploadedRows < page.height;
    return true;
}

/*
 * Paints an art as shapes when the painter is a PaintList, and otherwise as a picture made for the
 * pixels of the screen. paint keeps the picture that shows and a next one that may still be in the
 * making; fits decides whether draw has to begin a new one.
 */
#include "runtime/vector/Drawing.h"

#include "runtime/vector/PaintList.h"
#include "runtime/vector/svg/Art.h"

static bool isUpright(const Matrix& matrix) { return matrix.b == 0 && matrix.c == 0 && matrix.a > 0 && matrix.d > 0; }

Rect Drawing::contents() const { return art() ? art()->bounds() : Rect{}; }

Rect Drawing::painted(const Matrix& matrix) const { return art() ? art()->bounds(matrix) : Rect{}; }

void Drawing::paint(Painter& painter, const Look& look) const {
    const auto& now = art();
    if (!now) return;
    if (auto* list = dynamic_cast<PaintList*>(&painter)) return list->shapes(now, look);

    // As sharp as can be where it stands still. While it moves, the picture that is there will do, unless it is much too small or large.
    const bool isStill = look.matrix == seen;
    seen = look.matrix;
    if (!next.art && !fits(picture, seen, isStill)) next = draw(seen);
    // The old picture stays until the new page is drawn, even when the art has changed. A picture
    // without a texture, from an empty box, takes over at once and shows nothing.
    if (next.art && (!next.texture || next.texture->page->isDrawn())) picture = std::exchange(next, {});
    if (picture.texture) painter.picture(*picture.texture, picture.area, look, 0xFFFFFF);
}

bool Drawing::fits(const Picture& picture, const Matrix& matrix, bool exactly) const {
    if (picture.art != art()) return false;
    const double across = matrix.scaleX() / picture.onto.scaleX(), down = matrix.scaleY() / picture.onto.scaleY();
    if (!exactly) return std::min(across, down) > .5 && std::max(across, down) < 1.5;
    // A picture can be used again a whole number of pixels away: drawn at a tx of 10.3, it fits at
    // 14.3 but not at 10.8.
    const auto isWhole = [](double distance) { return std::abs(distance - std::round(distance)) < 0.01; };
    return std::abs(across - 1) < 1e-3 && std::abs(down - 1) < 1e-3 &&
           (!isUpright(matrix) || (isWhole(matrix.tx - picture.onto.tx) && isWhole(matrix.ty - picture.onto.ty)));
}

Drawing::Picture Drawing::draw(const Matrix& matrix) const {
    // Upright, the pixels of the picture are those of the screen. Turned or mirrored, the card turns it.
    const Matrix onto = isUpright(matrix) ? matrix : Matrix{matrix.scaleX(), 0, 0, matrix.scaleY(), 0, 0};
    const Rect box = onto * contents();
    if (box.isEmpty()) return {art(), nullptr, onto, {}};
    constexpr int MARGIN = 1;
    const double x = std::floor(box.x), y = std::floor(box.y);
    // A box from 10.3 to 30.3 takes the pixels from 10 to 31, so 21.
    const double width = std::ceil(box.x + box.width) - x, height = std::ceil(box.y + box.height) - y;
    PaintList list;
    // Drawn in full: paint brings the alpha, so that fading needs no new picture.
    list.shapes(art(), {Matrix{1, 0, 0, 1, MARGIN - x, MARGIN - y} * onto, 1});
    const auto page = drawLater(std::move(list), int(width) + 2 * MARGIN, int(height) + 2 * MARGIN);
    const auto texture = std::make_shared<Texture>(page, Rect{MARGIN, MARGIN, width, height}, width, height, MARGIN);
    // The area goes back to the drawing's own units, because look brings it to the screen again.
    return {art(), texture, onto, onto.inverse() * Rect{x, y, width, height}};
}

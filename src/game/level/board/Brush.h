#pragma once
#include "game/level/board/piece/PieceTextures.h"
#include "runtime/display/Painter.h"

// Paints the board's pictures in the units of the art: a cell is 48, a tile 44.
struct Brush {
    Painter& painter;
    Look look;

    // The same for what is drawn around another point, larger, turned.
    Brush at(Point place, double across = 1, double down = 1, double turn = 0) const {
        const double cos = turn == 0 ? 1 : std::cos(float(turn)), sin = turn == 0 ? 0 : std::sin(float(turn));  // floats are quicker
        return {painter,
                {look.matrix * Matrix{cos * across, sin * across, -sin * down, cos * down, place.x, place.y}, look.alpha, look.shines}};
    }
    Brush scaled(double scale) const { return at({}, scale, scale); }
    // So many pixels further on the screen, however it is turned.
    Brush shifted(Point way) const { return {painter, {Matrix{1, 0, 0, 1, way.x, way.y} * look.matrix, look.alpha, look.shines}}; }
    Brush faded(double alpha) const { return {painter, {look.matrix, look.alpha * alpha, look.shines}}; }
    Brush shining() const { return {painter, {look.matrix, look.alpha, true}}; }

    // In its own size, around a point.
    void picture(const Ref<Texture>& texture, Point middle = {}, uint32_t color = 0xFFFFFF) const {
        const double width = texture->width / PieceTextures::unit(), height = texture->height / PieceTextures::unit();
        stretch(texture, {middle.x - width / 2, middle.y - height / 2, width, height}, color);
    }
    void stretch(const Ref<Texture>& texture, const Rect& area, uint32_t color = 0xFFFFFF) const {
        if (look.alpha > 0) painter.picture(*texture, area, look, color);
    }
};

#pragma once
#include "tools/levels/Road.h"

// Draws boards: an outline, on it the things that the goals want, in a pattern that looks meant, and the guests.
class BoardPainter {
public:
    explicit BoardPainter(const Road& road) : road(road) {}

    // A board that a middling player might need so many moves for. Each variant is another board for the same wish.
    Sketch paint(const Wish& wish, int variant, double moves) const;

private:
    const Road& road;
};

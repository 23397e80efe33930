#pragma once
#include "tools/levels/Road.h"

// Draws boards: an outline, on it the things that the goals want, in a pattern that looks meant, and the guests.
class BoardPainter {
public:
    explicit BoardPainter(const Road& road) : road(road) {}

    // A board that a middling player might need so many moves for. Each variant is another board for the same wish. Each step of `lean`
    // gives more of the work to the first of two goals; below 0, to the second.
    Sketch paint(const Wish& wish, int variant, double moves, int lean) const;

private:
    const Road& road;
};

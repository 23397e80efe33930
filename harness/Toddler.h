#pragma once
#include <vector>

#include "runtime/core/Random.h"
#include "runtime/display/Geometry.h"

// Has got hold of the phone: slaps buttons, also two at once, smears, presses the back key and puts the game away. The trace tells what
// it did.
class Toddler {
public:
    explicit Toddler(uint64_t seed) { dice.seed(seed); }

    // One of these things, and a pause.
    void fiddle();

    Random dice;
    double seconds = 0;  // that it has had the phone

private:
    double pause();
    Point anywhere();
    Point onButton();
    void slap(const std::vector<Point>& points);  // with so many fingers at once
};

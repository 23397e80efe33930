#pragma once
#include <vector>

#include "harness/Thumb.h"
#include "runtime/core/Random.h"

// A monkey test: taps buttons at random, also two at once or the same one twice, drags, rests a thumb anywhere, presses the back key at any
// moment, and puts the game in the background. The trace tells what it did.
class Toddler {
public:
    explicit Toddler(uint64_t seed) { dice.seed(seed); }

    // Does one of these things, and pauses.
    void fiddle();
    // Lifts the resting thumb.
    void letGo();

    Random dice;
    double seconds = 0;  // that it has had the phone

private:
    double pause();
    Point anywhere();
    Point onButton();
    void slap(const std::vector<Point>& points);  // one finger on each, at once
    void slapTwice(Point point);
    void pressBackKey();
    void putAway();
    void smear();
    void rest();

    Ref<Thumb> thumb;  // while it rests
};

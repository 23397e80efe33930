#pragma once
#include <vector>

#include "harness/Thumb.h"
#include "runtime/core/Random.h"

// Has got hold of the phone: slaps buttons, also two at once or the same one twice, smears, rests a thumb anywhere, presses the back key at
// any moment, and puts the game away. The trace tells what it did.
class Toddler {
public:
    explicit Toddler(uint64_t seed) { dice.seed(seed); }

    // One of these things, and a pause.
    void fiddle();
    // Its thumb no longer lies on the phone.
    void letGo();

    Random dice;
    double seconds = 0;  // that it has had the phone

private:
    double pause();
    Point anywhere();
    Point onButton();
    void slap(const std::vector<Point>& points);  // with so many fingers at once
    void slapTwice(Point point);
    void pressBackKey();
    void putAway();
    void smear();
    void rest();

    Ref<Thumb> thumb;  // while it rests
};

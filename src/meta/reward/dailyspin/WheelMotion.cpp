#include "meta/reward/dailyspin/WheelMotion.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace {

constexpr int START_SPEED = 175, FLICKER_SPEED = 100, CREEP = 5;
constexpr int WINDING = START_SPEED * (START_SPEED + 1) / 2;  // all that the wheel turns while it slows down by 1 a frame

// A peg touches the pointer from 11 to 24 degrees behind the middle of an item, and bends it so far.
constexpr int FIRST_TOUCH = 11;
constexpr std::array BENDS = {43, 43, 40, 37, 34, 31, 28, 26, 24, 19, 15, 12, 8, 5};
constexpr int SPRING_BACK = 3;

double toAngle(int tenths) { return std::remainder(tenths, 3600) / 10; }

// 0 where no peg touches the pointer.
int bendAt(int tenths) {
    const int place = (int(toAngle(tenths)) + 360) % WheelMotion::ITEM_ANGLE - FIRST_TOUCH;
    return place >= 0 && place < int(BENDS.size()) ? BENDS[size_t(place)] : 0;
}

}

WheelMotion::WheelMotion(int entry, double chance) : speed(START_SPEED) {
    const int restAngle = int(-ITEM_ANGLE * entry - 33 + std::fmod(1000 * chance, 41));
    tenths = restAngle * 10 + WINDING;
}

double WheelMotion::angle() const { return toAngle(tenths); }

bool WheelMotion::advance() {
    if (animState == spinning) return animSpinning();
    return animState == adjusting && animAdjusting();
}

bool WheelMotion::animSpinning() {
    if (speed < 1) {
        animState = adjusting;
        return false;
    }
    tenths -= speed--;
    return animArrow();
}

// A bent pointer pushes the wheel back, but never onto the peg that it has just left: that would carry it to the next item.
bool WheelMotion::animAdjusting() {
    if (pointer < 1) {
        animState = ending;
        return false;
    }
    if (isTouching || !bendAt(tenths + CREEP)) tenths += CREEP;
    return animArrow();
}

bool WheelMotion::animArrow() {
    if (speed > FLICKER_SPEED) {
        pointer = pointer == 43 ? 46 : 43;
        return pointer == 43;
    }
    const int bend = bendAt(tenths);
    pointer = bend ? bend : std::max(pointer - SPRING_BACK, 0);
    const bool wasTouching = std::exchange(isTouching, bend != 0);
    return isTouching && !wasTouching;
}

#pragma once

// How the lucky wheel runs out and its pointer rides over the pegs, frame by frame. Angles are degrees, clockwise; the wheel turns the
// other way.
class WheelMotion {
public:
    static constexpr int ITEMS = 8, ITEM_ANGLE = 360 / ITEMS;

    enum State { spinning, adjusting, ending };

    // It will come to rest on the item `entry`; `chance`, from 0 up to 1, tells where on that item.
    WheelMotion(int entry, double chance);

    State animState = spinning;
    int pointer = 0;
    double angle() const;  // of the wheel, from -180 to 180

    // True when the pointer clicks in this frame.
    bool advance();

private:
    bool animSpinning();
    bool animAdjusting();
    bool animArrow();

    int tenths;  // the wheel's angle, in tenths of a degree
    int speed;   // tenths a frame
    bool isTouching = false;
};

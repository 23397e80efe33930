#pragma once
#include <deque>

// One direction in which a finger pushes something large. It follows the finger, flies on when it is let go, and comes to rest; beyond its
// ends it gives way only a little, and springs back. Lengths are pixels.
class Glide {
public:
    double first = 0, last = 0;  // its ends
    double length = 1;           // of the screen in this direction

    double place() const { return at; }
    void moveTo(double place);  // at rest there, or at the nearest end

    void hold(double finger);
    void follow(double finger);
    void release();
    bool isFlying() const;  // too fast to aim at anything on it

    void step();  // once in a step of time

private:
    double end(double place) const;
    double resist(double place) const;
    double give(double place) const;

    struct Moment {
        double time, finger;
    };
    std::deque<Moment> moments;  // of the last tenth of a second
    double at = 0, speed = 0;    // pixels a second
    double grip = 0;             // the place without resistance, less the finger
    bool held = false;
};

#pragma once
#include "runtime/core/Owner.h"
#include "runtime/display/Touch.h"

// A finger that rests on the screen and trembles, as when one hand holds the phone while the other one plays.
class Thumb : public Owner {
public:
    explicit Thumb(Point place) : place(place) {}
    void build();
    void lift();

private:
    void touch(Touch::Phase phase);
    void tremble();

    Point place;
};

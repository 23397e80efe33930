#pragma once
#include "runtime/display/DisplayObject.h"

// Leads an object along a curve from one point to another, halfway through a third: tween its `value` from 0 to 1.
class CurvedPath : public Tweenable {
public:
    CurvedPath(Ref<DisplayObject> object, Point from, Point middle, Point to)
        : object(std::move(object)), from(from), bend{2 * middle.x - (from.x + to.x) / 2, 2 * middle.y - (from.y + to.y) / 2}, to(to) {}

    double get(Prop) const override { return done; }
    void set(Prop, double value) override {
        done = value;
        const double left = 1 - done, a = left * left, b = 2 * left * done, c = done * done;
        object->x = a * from.x + b * bend.x + c * to.x;
        object->y = a * from.y + b * bend.y + c * to.y;
    }

private:
    Ref<DisplayObject> object;
    Point from, bend, to;
    double done = 0;
};

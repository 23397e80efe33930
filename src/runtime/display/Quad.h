#pragma once
#include "runtime/display/DisplayObject.h"

// A rectangle of one colour.
class Quad : public DisplayObject {
public:
    Quad(Rect area, uint32_t color, double opacity = 1) : area(area), color(color), opacity(opacity) {}

    Rect area;
    uint32_t color;
    double opacity;  // its own, beside that of the object: 0 still takes touches

    Rect contents() const override { return area; }

protected:
    void paint(Painter& painter, const Look& look) const override {
        if (opacity > 0) painter.fill(area, {look.matrix, look.alpha * opacity}, color);
    }
};

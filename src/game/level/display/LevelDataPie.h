#pragma once
#include "runtime/display/DisplayObject.h"

// The green part of a goal's disc, as large as the share that has been reached: from the bottom clockwise.
class LevelDataPie : public DisplayObject {
public:
    LevelDataPie();

    // The share is Prop::value, from 0 to 1.
    double filled = 0;

    Rect contents() const override;
    double get(Prop prop) const override { return prop == Prop::value ? filled : DisplayObject::get(prop); }
    void set(Prop prop, double value) override;

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    const Ref<Texture> disc, leftHalf;
};

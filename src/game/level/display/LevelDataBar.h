#pragma once
#include "runtime/display/DisplayObject.h"

// A bar that fills from the left. It is round at both ends, however short it is.
class LevelDataBar : public DisplayObject {
public:
    explicit LevelDataBar(const Texture& full);

    // Its length is Prop::value, from 0 to 1; more than that shows as full.
    double filled = 0;

    Rect contents() const override { return size; }
    double get(Prop prop) const override { return prop == Prop::value ? filled : DisplayObject::get(prop); }
    void set(Prop prop, double value) override;

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    const Rect size;
    const Ref<Texture> left, middle, right;
};

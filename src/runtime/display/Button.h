#pragma once
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"

// A picture that can be pressed: it shrinks about its middle while a finger lies on it.
class Button : public Container {
public:
    explicit Button(const Ref<Texture>& up, Ref<Texture> down = nullptr);
    void build();
    void destroy() override;

    CallList<> onTrigger;  // a tap that began and ended on it
    double pressedScale = 0.9;
    Ref<Texture> up, down;  // without a down texture the up one stays

    // The same pressed or not, so that a finger on the edge doesn't lose it.
    Rect contents() const override { return {0, 0, up->width, up->height}; }
    Rect painted(const Matrix& matrix) const override { return matrix * contents(); }
    DisplayObject* hit(Point own) override { return DisplayObject::hit(own); }

private:
    void onTouched(const Touch& touch);
    void press(bool pressed);

    Ref<Image> picture;
    bool isPressed = false;
    int finger = 0;  // that presses it; the last to come down leads
};

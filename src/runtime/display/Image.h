/*
 * Its box is the texture's size, so a new texture resizes it, and without one it is empty and
 * takes no touches.
 */
#pragma once
#include "runtime/display/DisplayObject.h"

// A texture on the screen.
class Image : public DisplayObject {
public:
    explicit Image(Ref<Texture> texture) : texture(std::move(texture)) {}

    Ref<Texture> texture;
    uint32_t color = 0xFFFFFF;  // multiplied in: it only darkens

    Rect contents() const override { return texture ? Rect{0, 0, texture->width, texture->height} : Rect{}; }
    // A double holds the 24 bits of a colour exactly.
    double get(Prop prop) const override { return prop == Prop::color ? color : DisplayObject::get(prop); }
    void set(Prop prop, double value) override;

protected:
    void paint(Painter& painter, const Look& look) const override;
};

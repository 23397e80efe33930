/*
 * Paints the texture over its own box, tinted, and lets `set` change the tint as a number.
 */
#include "runtime/display/Image.h"

void Image::set(Prop prop, double value) {
    if (prop == Prop::color) {
        color = uint32_t(value);
    } else {
        DisplayObject::set(prop, value);
    }
}

void Image::paint(Painter& painter, const Look& look) const {
    if (texture) painter.picture(*texture, contents(), look, color);
}

#pragma once
#include "runtime/display/Texture.h"

// How an object appears on the screen, with everything above it in the tree reckoned in.
struct Look {
    Matrix matrix;
    double alpha = 1;
    bool shines = false;  // light: it adds to what lies below, and never covers it
};

// Takes the tree's pictures from back to front and brings them to the screen. Colours are 0xRRGGBB and only darken.
class Painter {
public:
    virtual ~Painter() = default;

    // The texture over `area` of the object's own coordinates.
    virtual void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) = 0;
    virtual void fill(const Rect& area, const Look& look, uint32_t color) = 0;

    // Until the matching unclip, only what lies in `area` is seen. Clips nest.
    virtual void clip(const Rect& area, const Look& look) = 0;
    virtual void unclip() = 0;
};

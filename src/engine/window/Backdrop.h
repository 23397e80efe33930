#pragma once
#include "engine/picture/ImageObject.h"

// The dark sheet over the whole stage between a window and the game. It takes no touches.
class Backdrop : public Owner {
public:
    explicit Backdrop(double opacity, double delay = 0);  // in seconds, before it begins to darken
    void build();                                         // fades in

    void fadeOut();
    void destroy() { image->destroy(); }

private:
    const double delay;
    const Ref<ImageObject> image;
};

#pragma once
#include "engine/picture/ImageObject.h"

// The dark sheet over the whole stage between a window and the game. It takes no touches.
class Backdrop : public Owner {
public:
    explicit Backdrop(double opacity);
    void build();  // fades in

    void fadeOut();
    void destroy() { image->destroy(); }

private:
    const Ref<ImageObject> image;
};

#pragma once
#include "runtime/display/Image.h"

// Images of displays, drawn once.
class ImageUtil {
public:
    // The display has been scaled already. One with nothing to see gives an empty image.
    static Ref<Image> getImage(const DisplayObject& display, double scale = 1);
    static Ref<Image> getImageAndAplyScaleToDisplay(DisplayObject& display, double scale = 1);
    static Ref<Image> getImageWithTexture(const Ref<Texture>& texture) { return make<Image>(texture); }

    // Brings its page to the graphics card with the next frames, and not only with the busy one in which it is first seen.
    static void sendAhead(const Ref<Texture>& texture);

    // Makes it so much larger than it is.
    static void grow(DisplayObject& display, double scale);
};

#pragma once
#include "runtime/core/Owner.h"

class DisplayObject;

struct MobileLevelBackGround {
    // The picture of a map section's levels, behind everything; a side mode may have its own.
    static void create(int sectionId);
    // Between it and the board; without a picture, nowhere.
    static void addImageOverBG(const Ref<DisplayObject>& object);
    static int getImageIndex();  // among the children of its layer; 0 without a picture
    static void hide();
    static void destroy();
};

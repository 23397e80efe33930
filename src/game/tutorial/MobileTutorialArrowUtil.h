#pragma once
#include "runtime/display/Image.h"

// An arrow that bounces beside an object, pointing at it.
class MobileTutorialArrowUtil : public Owner {
public:
    // Above it or to its left; with `isOposite` below it or to its right.
    explicit MobileTutorialArrowUtil(const DisplayObject& object, bool isVertical = true, bool isOposite = false, double gap = 20);
    void destroy();

    Ref<Image> image;
};

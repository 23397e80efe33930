#pragma once
#include "runtime/core/Owner.h"

class Clip;
class DisplayObject;

// An arrow that stands still beside an object, above everything on the stage.
class TutorialArrowUtil {
public:
    // Above the object, or with `isOposite` below it. One that isn't vertical is always to its left, and `isOposite` only turns it round.
    explicit TutorialArrowUtil(const DisplayObject& object, bool isVertical = true, bool isOposite = false);

    void show() const;
    void hide() const;
    void destroy() const;

    const Ref<Clip> content;
};

#pragma once
#include <vector>

#include "runtime/display/Container.h"

// For tiles that are live clips: while one is shown as the bitmap in it, the rest is off.
class SpriteVisibleUtil {
public:
    // Takes off everything but "$bitmap" and "$hit"; returns what has to be put back.
    static std::vector<Ref<DisplayObject>> hide(Container& tile);
    static void show(Container& tile, const std::vector<Ref<DisplayObject>>& hidden);

    // Sizes all that is in it for a tile of so many pixels.
    static void setSize(Container& tile, double size);
};

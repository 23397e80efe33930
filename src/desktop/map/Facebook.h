#pragma once
#include "runtime/display/DisplayObject.h"

struct Facebook {
    // What an edition without rankings and with a last free level shows on the map, in place of the player's picture. May be empty.
    static inline Ref<DisplayObject> view;
};

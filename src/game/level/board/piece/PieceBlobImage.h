#pragma once
#include "game/level/rules/Cell.h"
#include "runtime/core/Owner.h"

class DisplayObject;

// Puddles of goo, beneath everything else. No level of the game lays any.
struct PieceBlobImage {
    static Ref<DisplayObject> add(Cell grid);
    static void destroy();  // all of them
};

#pragma once
#include "runtime/core/Callback.h"

class LevelView;

struct LevelFinishExplosionUtil {
    // The coloured tiles that are on the board now go off, one a second and each on a board at rest.
    static void explodeSpecials(LevelView& view, Callback whenDone);
};

#pragma once
#include "runtime/core/Random.h"

struct RandomUtil {
    // True with a probability of 1 - `pct`, not `pct`.
    static bool chance(double pct = 0.5) { return Random::rules().number() > pct; }
};

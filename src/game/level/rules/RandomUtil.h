#pragma once
#include "runtime/core/Random.h"

struct RandomUtil {
    // True in all cases but that share of them.
    static bool chance(double pct = 0.5) { return Random::rules().number() > pct; }
};

/*
 * Holds the two generators, each created and seeded at first use.
 */
#include "runtime/core/Random.h"

Random& Random::rules() {
    static Random source;
    return source;
}

Random& Random::looks() {
    static Random source;
    return source;
}

#pragma once
#include "runtime/core/Owner.h"

// A lesson, or the hint for a power: it leads the player over the board step by step.
class MobileTutorialLevel : public Owner {
public:
    int current = 0;  // the step, from 0
};

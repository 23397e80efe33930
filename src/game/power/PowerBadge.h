#pragma once
#include "runtime/display/Container.h"

// The small plates on a power's button, so many pixels high.
struct PowerBadge {
    static Ref<Container> createQuantity(int amount, double height);
    static Ref<Container> createCost(int gold, double height);
};

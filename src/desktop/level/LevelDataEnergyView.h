#pragma once
#include "runtime/core/Owner.h"

class Clip;
class Container;

// The owl's energy: the points that are still missing, as a number and as a bar.
class LevelDataEnergyView {
public:
    LevelDataEnergyView(Container& parent, int max, bool isBigBoss, double y);

    void refreshValue(int points) const;

    const Ref<Clip> content;

private:
    const int max;
};

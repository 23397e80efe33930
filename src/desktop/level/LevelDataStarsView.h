#pragma once
#include <vector>

#include "runtime/core/Owner.h"

class Clip;
class Container;
class UserInterfaceDescription;

// A bar that fills with the points, and on it three stars, each of which tells under the mouse what it takes.
class LevelDataStarsView : public Owner {
public:
    LevelDataStarsView(Container& parent, const std::vector<int>& starPoints, double y);
    void destroy();

    void refreshMaskScale(double share);  // of the bar

    const Ref<Clip> content;
    int amount = 0;  // stars that are lit

private:
    void lightStars();

    std::vector<Ref<UserInterfaceDescription>> descriptions;
};

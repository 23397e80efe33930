#pragma once
#include <string>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class Clip;
class Container;

// What has just counted for a goal, in a few words.
struct GoalText {
    static Ref<Clip> create(const std::string& text);

    // Rises from `location` and fades, on the classic layer. The board has MobileLevelGoalText instead.
    static void show(Container& parent, Point location, const std::string& text);
};

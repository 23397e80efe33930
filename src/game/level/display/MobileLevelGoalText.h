#pragma once
#include <string>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

// A few words that rise from a point of the stage and fade, a little later than they are asked for.
class MobileLevelGoalText : public Owner {
public:
    MobileLevelGoalText(Point location, std::string text) : location(location), text(std::move(text)) {}
    void build();

    // Reads drawing and font, which would hold up the first one.
    static void prepare();

private:
    void show();

    const Point location;
    const std::string text;
};

#pragma once
#include "runtime/display/Geometry.h"

class DisplayObject;

// One finger, or the mouse, at one moment. A listener hears of touches on its object and on everything inside it.
struct Touch {
    enum Phase {
        hover,  // the mouse moves over it without a button
        left,   // the mouse that hovered here is elsewhere
        began,
        moved,
        ended
    };
    Phase phase;
    int finger;
    Point point;            // on the stage
    DisplayObject* target;  // the innermost object; that of the beginning until the end

    Point in(const DisplayObject& object) const;
    // Whether the finger lies on the object now, seen through everything that takes no touches.
    bool isOver(const DisplayObject& object) const;
};

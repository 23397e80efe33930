#pragma once
#include "runtime/display/Geometry.h"

class DisplayObject;

// What can be clicked turns the mouse pointer into a hand.
namespace HandCursor {

void set(DisplayObject& object, bool isOn);
// Whether a click at this point of the stage would reach such an object, or something inside one.
bool isAt(Point point);

}

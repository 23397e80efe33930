#pragma once
#include <string_view>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class Clip;
class Container;
class DisplayObject;
struct Touch;

// The mouse interface is laid out on a page of its own units, as wide as a section of the map. Its clips stay alive.
namespace PageLayout {

constexpr double WIDTH = 760;
double scale();   // pixels to a unit
double height();  // of the stage, in units

// A page that fills the width of the stage.
Ref<Container> create(Container& parent);
// A new clip of that name, in its place.
Ref<Clip> add(Container& parent, std::string_view clip, Point place = {});

// The mouse has been released on the object that it was pressed on.
bool isClick(const Touch& touch, const DisplayObject& object);

}

#pragma once
#include <optional>

#include "runtime/display/Geometry.h"

class Container;

// Where chests stand. Sections come and go while the map moves, so chests lie on the layer above them all.
namespace ChestEventUtil {

// The middle of a chest's upper edge on that layer. None without a map, and for a level that the road doesn't have.
std::optional<Point> getPositionByLevel(int level);
Container* getParent();  // none without a map

}

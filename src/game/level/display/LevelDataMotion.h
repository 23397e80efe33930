#pragma once
#include "runtime/display/Container.h"

// Small movements that say: this has just counted. Without a window nobody sees them, and there are none.
namespace LevelDataMotion {

// Larger for a moment, about its pivot. Once more while it still swells, and it goes on from there.
void swell(const Ref<DisplayObject>& object, double size = 1.15);
// Springs up from nothing to where it stands, about its middle.
void popIn(DisplayObject& object, double delay);
// Turns and scales about this part of its size from now on, and stays where it is.
void setPivot(DisplayObject& object, double across, double down);
// For short texts: up by so many pixels in a second, and gone.
void riseAndFade(const Ref<DisplayObject>& object, double height);
// Little stars fly out from a point.
void sparkle(Container& layer, Point from, double size = 1);

}

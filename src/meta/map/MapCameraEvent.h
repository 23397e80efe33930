#pragma once
#include "engine/event/Event.h"
#include "runtime/display/Geometry.h"

// Asks the map to show a point of it in the middle of the screen.
struct MapCameraEvent : Event {
    static constexpr std::string_view REFRESH_POSITION = "onMapCameraRefreshPosition";

    MapCameraEvent(std::string_view type, Point object, bool tween) : Event(type), object(object), tween(tween) {}

    Point object;  // in the coordinates of the map's layer
    bool tween;    // goes there, or is there at once
};

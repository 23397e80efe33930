#pragma once
#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class Container;
class Quad;
struct MapCameraEvent;

// Moves the map up and down, so that the point that somebody asks for lies half way down the page.
class MapCamera : public Owner {
public:
    // With `debug` a red line shows that height.
    explicit MapCamera(const Ref<Container>& container, bool debug = false);
    void build();
    void destroy();

    Point getFinalPosition(Point point) const;  // of the container
    void refreshPosition(Point place, bool glides = false);

private:
    void onRefreshPosition(const MapCameraEvent& event);

    const Ref<Container> container;
    const Ref<Quad> center;
};

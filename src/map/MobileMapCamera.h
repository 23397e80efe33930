#pragma once
#include "map/Glide.h"
#include "runtime/display/Container.h"

struct MapCameraEvent;

// Moves the map up and down: with the player's finger, or to where somebody asks it to look.
class MobileMapCamera : public Owner {
public:
    explicit MobileMapCamera(const Ref<Container>& layer) : layer(layer) {}
    void build();
    void update();  // each frame

    void onTouch(const Touch& touch);
    void destroy();

private:
    void onRefreshPosition(const MapCameraEvent& event);
    void push(const Touch& touch);
    void measure();
    void place();

    const Ref<Container> layer;
    Glide glide;
    int finger = -1;  // that moves the map; the first one on it
    Point began;
};

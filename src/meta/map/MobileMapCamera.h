#pragma once
#include "runtime/display/Container.h"

struct MapCameraEvent;

// Moves the map: with the player's finger, and no farther, or to where somebody asks it to look.
class MobileMapCamera : public Owner {
public:
    explicit MobileMapCamera(const Ref<Container>& layer) : layer(layer) {}
    void build();
    void update();  // each frame

    void onTouch(const Touch& touch);
    void destroy();

private:
    void onRefreshPosition(const MapCameraEvent& event);
    void drag(const Touch& touch);
    Point limit(Point place) const;
    void moveTo(Point place);

    const Ref<Container> layer;
    int finger = -1;  // that moves the map; the first one on it
    Point anchor;     // the point of the map that it holds
    Point last;       // where it was
    Point way;        // how far it has gone to and fro, across and down
};

#pragma once
#include "runtime/display/Container.h"

class SectionsView;
struct MapCameraEvent;

// Moves the map: with the player's finger, and no farther, or to where somebody asks it to look. It lives as long as the sections.
class MobileMapCamera : public Owner {
public:
    // Fingers lie on the parent of the `layer`, where there is something to touch everywhere.
    MobileMapCamera(const Ref<SectionsView>& sections, const Ref<Container>& layer) : sections(sections), layer(layer) {}
    void build();
    void update();  // each frame

    void destroy();

private:
    void onTouch(const Touch& touch);
    void onRefreshPosition(const MapCameraEvent& event);
    void drag(const Touch& touch);
    Point limit(Point place) const;
    void moveTo(Point place);

    const Ref<SectionsView> sections;
    const Ref<Container> layer;
    int finger = -1;  // that moves the map; the first one on it
    Point anchor;     // the point of the map that it holds
    Point last;       // where it was
    Point way;        // how far it has gone to and fro, across and down
};

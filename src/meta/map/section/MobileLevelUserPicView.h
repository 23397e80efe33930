#pragma once
#include "meta/map/section/BasicLevelPic.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"

// The player's picture on the map. It stands beside the level that the player has got to, and hops on to the next one.
class MobileLevelUserPicView : public BasicLevelPic {
public:
    static constexpr double SIZE = 40;  // of its frame

    MobileLevelUserPicView(Container& map, const std::string& url) : BasicLevelPic("mcMapUserPic", url), map(map) {}
    void build();

    const Ref<Container> sprite = make<Container>();  // its place is the frame's upper left corner

    void refreshPosition(Point place);
    // In two seconds, and half way there it passes `via`.
    void walk(Point via, Point place, const Callback& onArrival);
    bool isMoving() const { return isTweening(*sprite); }

    void destroy() override;

private:
    void redraw() override;
    void pose(double seconds, Point detour, double lean);

    Container& map;
    const Ref<Image> image = make<Image>(nullptr);
    Ref<Image> shadow;
};

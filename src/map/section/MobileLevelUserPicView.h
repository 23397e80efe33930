#pragma once
#include "map/section/BasicLevelPic.h"
#include "runtime/display/Image.h"

// The player's picture on the map. It stands beside the level that the player has got to, and walks on to the next one.
class MobileLevelUserPicView : public BasicLevelPic {
public:
    MobileLevelUserPicView(Container& map, const std::string& url) : BasicLevelPic("mcMapUserPic", url, {5, 5}), map(map) {}

    // At once, or with a callback for its arrival in two seconds.
    void refreshPosition(Point place, const Callback& onArrival = {});
    bool isMoving() const { return isTweening(*image); }

    void destroy() override;

private:
    void redraw() override;

    Container& map;
    Ref<Image> image;
};

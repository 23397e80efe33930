/*
 * Keeps one image on the map for the player's picture, and sets it down or lets it walk to a
 * level.
 */
#include "map/section/MobileLevelUserPicView.h"

#include "runtime/display/Container.h"

void MobileLevelUserPicView::redraw() {
    if (!image) {
        image = make<Image>(nullptr);
        image->touchable = false;
        map.addChild(image);
    }
    // Only the texture changes, so a new picture keeps its place and a walk goes on.
    image->texture = draw();
}

// Needs the image that redraw() makes. The callback decides between walking and jumping.
void MobileLevelUserPicView::refreshPosition(Point place, const Callback& onArrival) {
    map.addChild(image);
    if (onArrival) {
        tween(image, 2).to(Prop::x, place.x).to(Prop::y, place.y).ease(Ease::quintInOut).then(onArrival);
        return;
    }
    image->x = place.x;
    image->y = place.y;
}

void MobileLevelUserPicView::destroy() {
    if (hasEnded()) return;
    image->destroy();
    BasicLevelPic::destroy();
}

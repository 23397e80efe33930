/*
 * Keeps the player's picture on the map, in front of its siblings, and moves it to a level at once
 * or in a glide.
 */
#include "desktop/map/LevelUserPicView.h"

#include "desktop/PageLayout.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

LevelUserPicView::LevelUserPicView(Container& parent, std::string url)
    : content(PageLayout::add(parent, "mcMapUserPic")), url(std::move(url)) {}

void LevelUserPicView::build() {
    PersonUtil::loadPicture(url, url, content->clip("$photo"), {0, 0, 30, 30}, {this, &LevelUserPicView::refreshIndex});
    delayedCall(0.1, {this, &LevelUserPicView::refreshIndex});
}

// Adding the clip to its own parent again brings it to the front.
void LevelUserPicView::refreshIndex() { content->parent()->addChild(content); }

void LevelUserPicView::refreshPosition(Point place, const Callback& onArrival) {
    if (onArrival) {
        tween(content, 2).to(Prop::x, place.x).to(Prop::y, place.y).ease(Ease::quintInOut);
        // The glide takes 2 seconds, so the callback comes a tenth of a second after the picture
        // has arrived.
        delayedCall(2.1, onArrival);
    } else {
        content->x = place.x;
        content->y = place.y;
    }
}

void LevelUserPicView::destroy() {
    content->destroy();
    end();
}

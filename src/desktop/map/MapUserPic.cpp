/*
 * Shows a marker at the top or bottom edge of the page that stands for the player's picture, and
 * hides it again before a click is passed on. The photo decides when it can appear: until it has
 * loaded, show() keeps trying.
 */
#include "desktop/map/MapUserPic.h"

#include <numbers>

#include "desktop/PageLayout.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/display/Container.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"
#include "runtime/vector/Clip.h"

MapUserPic::MapUserPic(Container& page, std::string url, Callback onClick)
    : content(PageLayout::add(page, "mcMapUserPicV")), url(std::move(url)), onClick(std::move(onClick)), photo(make<Clip>()) {}

void MapUserPic::build() {
    content->addChild(photo);
    content->onTouch.add({this, &MapUserPic::onTouch});
    HandCursor::set(*content, true);
    PersonUtil::loadPicture(url, url, *photo, {0, 0, 30, 30}, {this, [this] { hasPhoto = true; }});
    hide();
}

void MapUserPic::show(double x, bool isAtTop) {
    // A new call replaces the waiting one, so only the latest place and edge count.
    nextTry.cancel();
    if (!hasPhoto) {
        nextTry = delayedCall(0.1, {this, [=, this] { show(x, isAtTop); }});
        return;
    }
    constexpr double BELOW_BAR = 52;
    auto& frame = content->child("$container");
    const Rect size = frame.contents();
    // Half a turn about the origin throws the frame up and to the left. Moving it by its own size,
    // say 40 by 50, brings it back to where it was.
    frame.rotation = isAtTop ? std::numbers::pi : 0;
    frame.x = isAtTop ? size.width : 0;
    frame.y = isAtTop ? size.height : 0;
    photo->x = 5;
    photo->y = isAtTop ? size.height - 36 : 6;
    content->y = isAtTop ? BELOW_BAR : PageLayout::height() - size.height;
    content->visible = true;
    updateX(x);
}

void MapUserPic::hide() {
    nextTry.cancel();
    content->visible = false;
}

void MapUserPic::updateX(double x) { content->x = x; }

void MapUserPic::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover) content->parent()->addChild(content);
    if (!PageLayout::isClick(touch, *content)) return;
    // Hidden first, because the callback may lead to show() or hide(), and that result has to
    // stand.
    hide();
    onClick();
}

void MapUserPic::destroy() {
    onClick = {};
    content->destroy();
    end();
}

/*
 * Shows the friends at one level of the map and turns a click on them into heart gifts. The state
 * lives in the friend models: refresh() asks them whether a heart can still go out, and sets the
 * frame, the heart and the touch handling to match. It runs after build(), when the picture has
 * loaded, and on each heart event, also those that a click here broadcasts.
 */
#include "desktop/map/LevelFriendPicView.h"

#include <algorithm>
#include <cmath>

#include "base/player/Gift.h"
#include "desktop/PageLayout.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/MobileLevelButtonView.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"
#include "runtime/vector/Clip.h"

LevelFriendPicView::LevelFriendPicView(const Clip& button, FriendsModel::Friends friends)
    : content(PageLayout::add(*button.parent(), "mcLevelButtonFriend")), friends(std::move(friends)) {
    const auto [width, height] = MobileLevelButtonView::SIZE;
    content->x = button.x + width - 1;
    // Centred on the button, then raised by 16: with heights of 40 and 30 the clip stands at
    // button.y + 20 - 15 - 16, which is 11 above the button's top.
    content->y = button.y + std::floor(height / 2) - std::floor(content->height() / 2) - 16;
}

void LevelFriendPicView::build() {
    const auto& url = friends.front()->pic;
    PersonUtil::loadPicture(url, url, content->clip("$photo"), {0, 0, 30, 30}, {this, &LevelFriendPicView::refresh});
    content->child("$shadow").visible = friends.size() > 1;
    content->onTouch.add({this, &LevelFriendPicView::onTouch});
    for (const auto type : {GiftEvent::HEART_GIFT_SENT, GiftEvent::HEART_GIFT_UNSENT})
        EventBroadcaster::addEventListener(type, this, &LevelFriendPicView::refresh);
    refresh();
}

void LevelFriendPicView::refresh() {
    const bool canSend = std::ranges::any_of(friends, &FriendModel::canSendHeart);
    content->goToAndStop(canSend ? 1 : 2);
    content->child("$heart").visible = canSend;
    content->touchable = canSend;
    HandCursor::set(*content, canSend);
}

void LevelFriendPicView::onTouch(const Touch& touch) {
    // MapScreen sets isMoving while the map is being dragged, so the release that ends a drag
    // sends no hearts.
    if (PageLayout::isClick(touch, *content) && !MobileMapScreen::isMoving) onClickHeart();
}

void LevelFriendPicView::onClickHeart() {
    std::vector<std::string> aFacebookId;
    for (const auto& one : friends) {
        if (!one->canSendHeart()) continue;
        // The mark comes before the broadcast below, because that event runs refresh(), which asks
        // canSendHeart() again.
        one->markHeartAsSent();
        aFacebookId.push_back(one->facebookId);
    }
    if (aFacebookId.empty()) return;
    GiftController::getInstance().sendHeartGiftToList(aFacebookId, Gift::HEART);
    for (const auto& id : aFacebookId) EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::HEART_GIFT_SENT, Gift::HEART, 1, id));
}

void LevelFriendPicView::destroy() {
    for (const auto type : {GiftEvent::HEART_GIFT_SENT, GiftEvent::HEART_GIFT_UNSENT})
        EventBroadcaster::removeEventListener(type, this, &LevelFriendPicView::refresh);
    content->destroy();
    end();
}

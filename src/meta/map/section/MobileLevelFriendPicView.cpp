#include "meta/map/section/MobileLevelFriendPicView.h"

#include <algorithm>

#include "engine/event/EventBroadcaster.h"
#include "meta/heart/HeartObject.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/social/friend/GiftEvent.h"

MobileLevelFriendPicView::MobileLevelFriendPicView(Container& section, FriendsModel::Friends friends, Point location)
    : BasicLevelPic("mcLevelButtonFriend", friends.front()->pic), section(section), friends(std::move(friends)), location(location) {}

void MobileLevelFriendPicView::build() {
    content->child("$shadow").visible = friends.size() > 1;
    content->child("$heart").visible = std::ranges::any_of(friends, &FriendModel::canSendHeart);
    EventBroadcaster::addEventListener(GiftEvent::HEART_GIFT_SENT, this, &MobileLevelFriendPicView::onHeartSent);
    BasicLevelPic::build();
}

void MobileLevelFriendPicView::redraw() {
    const bool canSend = friends.front()->canSendHeart();
    content->goToAndStop(canSend ? 1 : 2);
    if (button) button->destroy();
    button = make<Button>(draw());
    button->x = location.x;
    button->y = location.y;
    button->touchable = canSend;
    button->onTrigger.add({this, &MobileLevelFriendPicView::onButtonClick});
    section.addChild(button);
}

void MobileLevelFriendPicView::onButtonClick() {
    if (!MobileMapScreen::isMoving) HeartObject{friends.front(), "map"}.onClick();
}

void MobileLevelFriendPicView::onHeartSent(const GiftEvent& event) {
    if (event.facebookIdTo != friends.front()->facebookId) return;
    content->child("$heart").visible = false;
    redraw();
}

void MobileLevelFriendPicView::destroy() {
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(GiftEvent::HEART_GIFT_SENT, this, &MobileLevelFriendPicView::onHeartSent);
    button->destroy();
    BasicLevelPic::destroy();
}

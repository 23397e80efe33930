/*
 * Shows the friends at one level as a small button, which redraw() throws away and makes anew
 * together with the heart object tied to it. The first friend alone decides whether it can be
 * touched.
 */
#include "meta/map/section/MobileLevelFriendPicView.h"

#include <algorithm>

#include "meta/heart/MobileHeartObject.h"

// The base is initialised before the members, so the first friend's picture is read from the
// parameter before the list is moved out of it.
MobileLevelFriendPicView::MobileLevelFriendPicView(Container& section, FriendsModel::Friends friends, Point location)
    : BasicLevelPic("mcLevelButtonFriend", friends.front()->pic), section(section), friends(std::move(friends)), location(location) {}

void MobileLevelFriendPicView::build() {
    content->child("$shadow").visible = friends.size() > 1;
    content->child("$heart").visible = std::ranges::any_of(friends, &FriendModel::canSendHeart);
    BasicLevelPic::build();
}

void MobileLevelFriendPicView::redraw() {
    const bool canSend = friends.front()->canSendHeart();
    content->goToAndStop(canSend ? 1 : 2);
    // Both are missing only on the first pass. The heart was made with the old button, so it goes
    // first.
    if (heart) heart->destroy();
    if (button) button->destroy();
    button = make<Button>(draw());
    button->x = location.x;
    button->y = location.y;
    button->touchable = canSend;
    section.addChild(button);
    heart = make<MobileHeartObject>(button, content, friends.front(), Callback{this, &MobileLevelFriendPicView::onHeartChange});
}

void MobileLevelFriendPicView::onHeartChange() {
    content->child("$heart").visible = friends.front()->canSendHeart();
    redraw();
}

void MobileLevelFriendPicView::destroy() {
    if (hasEnded()) return;
    heart->destroy();
    button->destroy();
    BasicLevelPic::destroy();
}

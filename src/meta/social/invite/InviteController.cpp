#include "meta/social/invite/InviteController.h"

#include "meta/social/friend/FriendsController.h"
#include "runtime/core/Log.h"

namespace {
constexpr int DAYS_AWAY = 14, MOST = 50;
}

bool InviteController::hasFriendsToShow() const {
    const auto& friends = FriendsController::getInstance().model;
    if (!friends || friends->vFriend.empty()) return false;
    return !(forceInvite ? friends->getNonPlayingFriends(MOST) : friends->getInactiveFriends(DAYS_AWAY, MOST, true)).empty();
}

void InviteController::loadAndShowInvite(bool invite, bool sendEnergy) {
    setMode(invite, sendEnergy);
    trace("[INVITE] friends could be suggested, but there is no window for them");
}

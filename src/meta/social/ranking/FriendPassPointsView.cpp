/*
 * Turns the mark that a ranking carries after the player has passed a friend into a window on the
 * map. showIfPassed() takes the mark off, checks that both players are still listed, and queues
 * the opening in DueWindows with copies of their entries. From build() to destroy() the shared
 * flag `isOpened` tells that such a window exists.
 */
#include "meta/social/ranking/FriendPassPointsView.h"

#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/util/NumberUtil.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/social/share/Share.h"
#include "meta/social/share/ShareController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

const FriendPassView::Kind FriendPassPointsView::KIND = {
    .clip = "mcFriendPassPoints",
    .greenPicture = Resource::RANKING_PASS_GREEN,
    .redPicture = Resource::RANKING_PASS_RED,
    .page = "map/pass_points_friend",
    .category = "pass_points_friend",
    .shareType = "points",
    .share = Share::USER_RANKING_PASS,
};

bool FriendPassPointsView::showIfPassed(int level, const Callback& onClosed) {
    auto* const ranking = RankingController::getInstance().getRankinByLevelID(std::to_string(level));
    // These checks come before the mark is taken off, so a player who is not past level 2 keeps
    // it.
    if (!ranking || UserDataController::getInstance().model.maxLevel <= 2) return false;
    // From here on the mark is used up, even if a check below fails and no window follows.
    if (!std::exchange(ranking->mainCharacterPassedFriend, false)) return false;
    const auto* const own = ranking->getMainUserEntry();
    // The friend is looked up by id to get the entry with the current points and position from the
    // list.
    const auto passed =
        std::ranges::find(ranking->vItem, ranking->mainCharacterPassedFriendModel->facebookId, &RankingItemModel::facebookId);
    if (!own || passed == ranking->vItem.end() || !FriendsController::getInstance().hasRealFriends()) return false;
    // The window opens later, when the ranking's list may have changed, so the lambda holds copies
    // of both entries and of `onClosed`, not pointers into the list.
    const auto open = [=, user = *own, other = *passed, places = ranking->mainCharacterPassedDifference] {
        make<FriendPassPointsView>(user, other, places, level, onClosed);
    };
    DueWindows::add({MapController::getInstance().visit, open});
    // True means that the window is queued, not that it is open yet.
    return true;
}

FriendPassPointsView::FriendPassPointsView(RankingItemModel user, RankingItemModel other, int difference, int level, Callback onClosed)
    : FriendPassView(KIND, level, std::move(onClosed)), user(std::move(user)), other(std::move(other)), difference(difference) {}

void FriendPassPointsView::build() {
    isOpened = true;
    // Only first place in the level's ranking earns the crown.
    content->child("$crown").visible = user.position == 1;
    content->text("$green_points").setText(NumberUtil::round(Text::of(user.points)));
    content->text("$green_pos").setText(Text::join(user.position, "."));
    content->text("$red_points").setText(NumberUtil::round(Text::of(other.points)));
    content->text("$red_pos").setText(Text::join(other.position, "."));
    show({user.name, user.facebookId, user.bigPic}, {other.name, other.facebookId, other.bigPic}, difference);
}

void FriendPassPointsView::post() { ShareController::getInstance().sharePointsPass(other.name, level, user.points, other.points); }

void FriendPassPointsView::destroy() {
    // Cleared here and not on a click, so the flag holds until the window is taken down.
    isOpened = false;
    FriendPassView::destroy();
}

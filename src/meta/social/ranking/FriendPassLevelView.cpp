/*
 * Tells the player of friends left behind, in two steps. mark() notes on the next level who stands
 * on the one before it, and showIfMarked() later turns that note into a window. Only an id and a
 * number are kept on the level, so the friend is looked up again on opening.
 */
#include "meta/social/ranking/FriendPassLevelView.h"

#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "game/level/rules/LevelModel.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/share/Share.h"
#include "meta/social/share/ShareController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

const FriendPassView::Kind FriendPassLevelView::KIND = {
    .clip = "mcFriendPassLevel",
    .greenPicture = Resource::LEVEL_PASS_GREEN,
    .redPicture = Resource::LEVEL_PASS_RED,
    .page = "pass_level_friend",
    .category = "pass_level_friend",
    .shareType = "level",
    .share = Share::USER_LEVEL_PASS,
};

void FriendPassLevelView::mark(LevelModel& next) {
    const auto& friends = FriendsController::getInstance().model;
    // For level 8 this asks for the friends who stand on level 7; without friends data there are
    // none.
    const auto behind = friends ? friends->getFriendsByLevelID(std::to_string(next.number - 1)) : FriendsModel::Friends();
    if (behind.empty()) return;
    next.showFriendLevelPass = true;
    // The first friend stands for the whole group in the window; the rest only count towards the
    // number.
    next.friendFacebookIDToLevelPass = behind.front()->facebookId;
    next.friendAmountToLevelPass = int(behind.size());
}

bool FriendPassLevelView::showIfMarked(LevelModel& level, const Callback& onClosed) {
    // The order matters: up to level 2 the mark stays on, while after that it is taken off even if
    // the friend can't be found.
    if (UserDataController::getInstance().model.maxLevel <= 2 || !std::exchange(level.showFriendLevelPass, false)) return false;
    const auto& friends = FriendsController::getInstance().model;
    const auto other = friends ? friends->getFriendByFacebookID(level.friendFacebookIDToLevelPass) : nullptr;
    if (other) make<FriendPassLevelView>(other, level.friendAmountToLevelPass, level.number, onClosed);
    // On false no window has been made, so `onClosed` won't be called from here.
    return other != nullptr;
}

FriendPassLevelView::FriendPassLevelView(Ref<FriendModel> other, int friendsAmount, int level, Callback onClosed)
    : FriendPassView(KIND, level, std::move(onClosed)), other(std::move(other)), friendsAmount(friendsAmount) {}

void FriendPassLevelView::build() {
    const auto& player = UserDataController::getInstance().model;
    const auto stage = LanguageData::localize(LanguageKey::STAGE);
    content->text("$green_level").setText(Text::join(stage, " ", player.maxLevel));
    content->text("$red_level").setText(Text::join(stage, " ", other->levelID));
    show({player.name, player.facebookId, player.bigPic}, {other->name, other->facebookId, other->bigPic}, friendsAmount);
}

// The window belongs to the level ahead, but the share is about the one just left: 7 when `level`
// is 8.
void FriendPassLevelView::post() { ShareController::getInstance().shareLevelPass(level - 1); }

/*
 * Keeps two lists, friends who play and friends who don't, and picks from them those who may still
 * get a life or an invitation. Records and names are matched by facebookId before they are added,
 * so a repeated load updates a player's entry and skips a known non-player. The selections return
 * new lists, but these share the FriendModel objects: a friend marked as served in one is marked
 * in all.
 */
#include "meta/social/friend/FriendsModel.h"

#include <algorithm>
#include <ranges>

#include "base/config/FacebookUtil.h"
#include "base/player/UserDataController.h"
#include "engine/util/DateUtil.h"

void FriendsModel::deserialize(const Value& records) {
    for (const auto& record : records.list()) {
        const auto id = record["facebook_id"].toText();
        // A record without an id is not looked up, for it would match some other friend whose id
        // is empty and overwrite them.
        const auto known = id.empty() ? nullptr : getFriendByFacebookID(id);
        (known ? known : vFriend.emplace_back(make<FriendModel>()))->deserialize(record);
    }
}

void FriendsModel::addNonPlayerFriend(const std::string& name, const std::string& facebookId, const std::string& picture) {
    if (hasFriendOnList(facebookId, nonPlayers)) return;
    auto& one = *nonPlayers.emplace_back(make<FriendModel>());
    one.name = name;
    one.facebookId = facebookId;
    one.pic = picture.empty() ? FacebookUtil::getPicURL(facebookId) : picture;
    one.nonPlayer = true;
}

Ref<FriendModel> FriendsModel::getAnybodyByFacebookID(std::string_view id) const {
    const auto player = getFriendByFacebookID(id);
    return player ? player : find(nonPlayers, &FriendModel::facebookId, id);
}

FriendsModel::Friends FriendsModel::getFriends(int count) const {
    auto first = vFriend;
    // Zero or less means no limit, and so does a count beyond the size, which would otherwise pad
    // the list with null entries.
    if (count > 0 && size_t(count) < first.size()) first.resize(size_t(count));
    return first;
}

FriendsModel::Friends FriendsModel::getFriendsByLevelID(std::string_view levelID) const {
    Friends there;
    std::ranges::copy_if(vFriend, std::back_inserter(there), [&](auto& one) { return one->levelID == levelID; });
    return there;
}

// The check for an empty list is needed because all_of is true of nobody.
bool FriendsModel::hasRealFriends() const { return !vFriend.empty() && std::ranges::all_of(vFriend, &FriendModel::isFriend); }

FriendsModel::Friends FriendsModel::getInactiveFriends(int days, int count, bool withPlaying, bool withNonPlayers) const {
    Friends chosen;
    const auto choose = [&](const Ref<FriendModel>& one) {
        const bool hasRoom = count <= 0 || int(chosen.size()) < count;
        // The later passes go over the same friends again, so those chosen already are skipped.
        if (hasRoom && one->canSendHeart() && !hasFriendOnList(one->facebookId, chosen)) chosen.push_back(one);
    };
    const auto today = UserDataController::getInstance().model.updateAt;
    for (const auto& one : vFriend | std::views::reverse) {
        // Strictly more: with `days` at 7, a friend seen 7 days ago is left out and one seen 8
        // days ago is chosen.
        if (engine::DateUtil::getDaysToDate(today, one->lastLogin) > days) choose(one);
    }
    // With a count of 10 and four inactive friends, up to six more are added here. Without a
    // positive count both flags do nothing.
    if (count > 0 && withPlaying) std::ranges::for_each(vFriend, choose);
    if (count > 0 && withNonPlayers) std::ranges::for_each(nonPlayers, choose);
    return chosen;
}

FriendsModel::Friends FriendsModel::getNonPlayingFriends(int count) const {
    Friends left;
    // The limit applies before the filter: of the first 5, two already invited leave 3, and nobody
    // further down moves up.
    std::ranges::copy_if(nonPlayers | std::views::take(std::max(count, 0)), std::back_inserter(left), &FriendModel::canSendHeart);
    return left;
}

Ref<FriendModel> FriendsModel::find(const Friends& list, std::string FriendModel::*field, std::string_view value) {
    const auto found = std::ranges::find(list, value, field);
    return found == list.end() ? nullptr : *found;
}

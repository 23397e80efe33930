/*
 * Passes the server's replies about friends on to one FriendsModel, which friends() creates on
 * first use. Friends who play are handed in through setData; those who don't, and the counts, are
 * asked for here and arrive later in callbacks bound to this object.
 */
#include "meta/social/friend/FriendsController.h"

#include <algorithm>

#include "base/net/GameRequestController.h"
#include "base/player/PersonName.h"

FriendsModel& FriendsController::friends() {
    if (!model) model = make<FriendsModel>();
    return *model;
}

void FriendsController::setData(const Value& records) { friends().deserialize(records); }

void FriendsController::loadNonPlayingFriendsData(const Callback& callback) {
    constexpr int MOST = 51;
    onNonPlayers = callback;
    const auto onReply = [this](const Value& reply) {
        auto& known = friends();
        for (const auto& one : reply["friends"].list())
            known.addNonPlayerFriend(readPersonName(one["name"]), one["id"].toText(), one["picture"]["data"]["url"].toText());
        // Emptied before it is called, so the callback may start another load without its own
        // callback being wiped afterwards.
        std::exchange(onNonPlayers, {})();
    };
    GameRequestController::getInstance().getNonPlayingFriends(MOST, {this, onReply});
}

void FriendsController::loadFriendsCount() {
    const auto onReply = [this](const Value& reply) {
        // A reply without a number keeps the last one, which is -1 before the first.
        friends().total = reply["total"].toInt(friends().total);
        friends().playing = reply["playing"].toInt(friends().playing);
    };
    GameRequestController::getInstance().getFriendsCount({this, onReply});
}

// Counts the lives among them: higher ids ask for help with a level.
void FriendsController::loadSentGifts(const Callback& callback) {
    const auto onReply = [this, callback](const Value& reply) {
        const auto isLife = [](const Value& gift) { return gift["gift_id"].toInt() <= 6; };
        // Without a list in the reply the old count stays, but the callback still runs.
        if (reply["sent"].isList()) friends().gifts = int(std::ranges::count_if(reply["sent"].list(), isLife));
        callback();
    };
    GameRequestController::getInstance().checkSentGift({this, onReply});
}

std::string FriendsController::getName(const std::string& facebookId) {
    // Reads the field, not friends(), so that asking for a name doesn't create an empty list.
    const auto& friends = getInstance().model;
    const auto known = friends ? friends->getFriendByFacebookID(facebookId) : nullptr;
    return known ? known->name : "";
}

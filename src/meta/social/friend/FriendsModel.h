#pragma once
#include "meta/social/friend/FriendModel.h"

// The player's friends in the social network, in the order in which the server has named them. Nobody is there twice.
class FriendsModel {
public:
    using Friends = std::vector<Ref<FriendModel>>;

    Friends vFriend;  // those who play

    // As the server counts them; -1 until it has: all friends, those who play, lives that the player has sent.
    int total = -1, playing = -1, gifts = -1;

    void deserialize(const Value& records);
    void addNonPlayerFriend(const std::string& name, const std::string& facebookId, const std::string& picture = "");

    // Of those who play; none when nobody has it.
    Ref<FriendModel> getFriendByID(std::string_view id) const { return find(vFriend, &FriendModel::id, id); }
    Ref<FriendModel> getFriendByFacebookID(std::string_view id) const { return find(vFriend, &FriendModel::facebookId, id); }
    Ref<FriendModel> getFriendByPlatformID(std::string_view id) const { return find(vFriend, &FriendModel::platformId, id); }
    Ref<FriendModel> getFriendByIndex(size_t index) const { return vFriend.at(index); }
    Friends getFriends(int count = -1) const;  // the first ones, or all
    Friends getFriendsByLevelID(std::string_view levelID) const;
    bool hasRealFriends() const;  // somebody plays, and nobody of them is a stranger

    // Who may get a life after more than so many days away, the last one first; then, up to `count`, others who may get one.
    Friends getInactiveFriends(int days, int count = -1, bool withPlaying = false, bool withNonPlayers = false) const;

    Ref<FriendModel> getAnybodyByFacebookID(std::string_view id) const;  // playing or not

    const Friends& getNonPlayerFriends() const { return nonPlayers; }
    Friends getNonPlayingFriends(int count) const;  // who of the first ones is still to be invited

    static bool hasFriendOnList(std::string_view facebookId, const Friends& list) {
        return find(list, &FriendModel::facebookId, facebookId) != nullptr;
    }

private:
    static Ref<FriendModel> find(const Friends& list, std::string FriendModel::*field, std::string_view value);

    Friends nonPlayers;
};

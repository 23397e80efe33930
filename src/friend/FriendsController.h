#pragma once
#include "friend/FriendModel.h"

class FriendsModel {
public:
    std::vector<Ref<FriendModel>> vFriend;  // those who play

    // As the server counts them; -1 until it has: all friends, those who play, lives that the player has sent.
    int total = -1, playing = -1, gifts = -1;

    void deserialize(const Value& records);                             // somebody who is there already is there once
    Ref<FriendModel> getFriendByFacebookID(std::string_view id) const;  // none when nobody who plays has it
};

// The player's friends in the social network.
class FriendsController : public Owner {
public:
    static FriendsController& getInstance() { return single<FriendsController>(); }

    Ref<FriendsModel> model;  // none before the first records; a guest has an empty one

    // Adds friends who play: the server's records, or nothing.
    void setData(const Value& records);
};

#pragma once
#include "friend/FriendGiftsModel.h"

// Somebody the player knows in the social network.
struct FriendModel {
    // The game server's record of a friend who plays.
    void deserialize(const Value& record);

    std::string id, name;
    std::string facebookId, platformId;
    Date lastLogin;           // the day, at midnight
    std::string pic, bigPic;  // addresses
    std::string levelID;      // where they are on the map
    bool isFriend = true;
    Ref<FriendGiftsModel> giftsModel;  // what the server lists with them
};

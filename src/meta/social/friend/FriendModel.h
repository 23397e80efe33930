#pragma once
#include "base/player/FriendGiftsModel.h"

// Somebody the player knows in the social network.
struct FriendModel {
    // The game server's record of a friend who plays.
    void deserialize(const Value& record);

    // Each friend gets one life, or one invitation, in a session.
    bool canSendHeart() const;
    void markHeartAsSent() { avoidSendingHeart = true; }
    // The life or invitation that this friend was marked for did not go out.
    void markAsUnsent();

    std::string id, name;
    std::string facebookId, platformId;
    Date lastLogin;           // the day, at midnight
    std::string pic, bigPic;  // addresses
    std::string levelID;      // where they are on the map
    bool isFriend = true, nonPlayer = false;
    Ref<FriendGiftsModel> giftsModel;  // what the server lists with them; none unless they play

    bool avoidSendingHeart = false, nonPlayerInviteSent = false;  // from their picture
    bool requestSent = false, inviteSent = false;                 // from the invite window
};

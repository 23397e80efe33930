#pragma once
#include "meta/social/friend/FriendsModel.h"

// Whom the invitation window suggests, and for what.
struct InviteModel {
    FriendsModel::Friends vEntries;
    bool isInvite = true;  // friends who don't play, to invite; else friends who do, to send lives to

    // To invite: the friends who play now, and if all entries joined. To send lives: the lives sent so far, and the friends who play.
    int min = 10, max = 100;
};

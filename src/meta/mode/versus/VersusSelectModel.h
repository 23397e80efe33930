#pragma once
#include "meta/social/friend/FriendsModel.h"

// The friends among whom the player picks an opponent.
struct VersusSelectModel {
    FriendsModel::Friends vEntries;
};

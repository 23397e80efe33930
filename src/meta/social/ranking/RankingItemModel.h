#pragma once
#include "runtime/value/Value.h"

// Somebody's best points on a level.
struct RankingItemModel {
    // A row as the server sends it. False for somebody whom the social network doesn't know.
    bool deserialize(const Value& record);

    // The same for a ranking by stars, which has no large pictures.
    bool deserializeAsStar(const Value& record);

    std::string id, facebookId, name;
    std::string pic, bigPic;  // addresses
    int position = 0;         // from 1; 0 until somebody has counted
    int points = 0;
    int level = 0;                 // where they are on the map, if whoever added the row has told
    bool nonPlayerFriend = false;  // added without having played
};

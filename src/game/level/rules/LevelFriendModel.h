#pragma once
#include "base/player/PersonName.h"
#include "runtime/value/Value.h"

// A friend who helps to unlock a level.
struct LevelFriendModel {
    void deserialize(const Value& entry) {
        isRealFriend = entry["real_friend"].toBool();
        facebookID = entry["facebook_id"].toText();
        name = readPersonName(entry["name"]);
    }

    std::string facebookID, name;
    std::string platformID, picUrl;  // nobody fills them in at present
    bool isRealFriend = false;
    int index = 0;
    bool helpedThisSection = false;
};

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

    std::string facebookID, platformID, picUrl, name;
    bool isRealFriend = false;
    int index = 0;
    bool helpedThisSection = false;
};

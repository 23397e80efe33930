#pragma once
#include "meta/social/friend/FriendModel.h"

// The heart on the picture of a friend who plays: a tap sends them a life, once in a session.
struct HeartObject {
    Ref<FriendModel> model;
    std::string_view origin;  // where it stands, for the analytics: "map"

    void onClick() const;
};

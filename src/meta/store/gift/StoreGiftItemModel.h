#pragma once
#include "runtime/value/Value.h"

struct FriendModel;

// A gift that a friend has bought for the player.
struct StoreGiftItemModel {
    explicit StoreGiftItemModel(const Value& entry);

    std::string id, packageId;
    Ref<FriendModel> from;  // none when the sender isn't among the friends who play
    bool received;          // collected
};

#pragma once
#include "meta/store/gift/StoreGiftBasicView.h"

// Tells that the gift is on its way to the friend.
class StoreGiftFriendSentView : public StoreGiftBasicView {
public:
    void build();
};

#pragma once
#include "meta/store/gift/StoreGiftBasicView.h"

// A gift from a friend, and what it holds.
class StoreGiftFriendWinView : public StoreGiftBasicView {
public:
    void build();

private:
    void onClickCollect();
};

#pragma once
#include "meta/store/gift/StoreGiftBasicView.h"

// Suggests sending a friend a gift.
class StoreGiftBuyView : public StoreGiftBasicView {
public:
    void build();

private:
    void onClickSend();
};

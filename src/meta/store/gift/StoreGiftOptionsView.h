#pragma once
#include "meta/store/gift/StoreGiftBasicView.h"

class StoreGiftOptionsItemView;

// The three packages that can be bought for the chosen friend.
class StoreGiftOptionsView : public StoreGiftBasicView {
public:
    void build();

private:
    void createItems();
    void destroy() override;

    std::vector<Ref<StoreGiftOptionsItemView>> items;
};

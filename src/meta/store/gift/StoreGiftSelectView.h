#pragma once
#include "meta/store/gift/StoreGiftBasicView.h"

class DragList;
class InviteItemView;

// Lets the player choose the one friend who is to get a gift.
class StoreGiftSelectView : public StoreGiftBasicView {
public:
    void build();

private:
    void createItems();
    void showInvitation();
    void onClickItem(size_t index);
    void onClickConfirm();
    void destroy() override;

    Ref<DragList> list;
    std::vector<Ref<InviteItemView>> items;
    Ref<InviteItemView> currentItem;
};

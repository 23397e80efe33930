#pragma once
#include <map>

#include "meta/store/gift/StoreGiftBasicView.h"

class DragList;
class InviteItemView;
struct FriendModel;

// Lets the player choose the one friend who is to get a gift.
class StoreGiftSelectView : public StoreGiftBasicView {
public:
    void build();

    void update();  // for the frame loop

private:
    void createItems();
    void createItem(size_t place);
    void showInvitation();
    void onClickItem(size_t place);
    void onClickConfirm();
    void destroy() override;

    Ref<DragList> list;
    std::vector<Ref<FriendModel>> friends;
    std::map<size_t, Ref<InviteItemView>> items;  // by their place among the friends; those that have been in sight
    Ref<InviteItemView> currentItem;
};

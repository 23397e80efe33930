#pragma once
#include "meta/mode/versus/VersusSelectModel.h"
#include "meta/ui/Popup.h"

class DragList;
class VersusSelectItemView;

// The window in which the player picks an opponent, among the friends with whom there is no challenge yet.
class VersusSelectView : public Owner {
public:
    explicit VersusSelectView(const VersusSelectModel& model);
    void build();

    std::vector<Ref<VersusSelectItemView>> vItem;  // as far as they are drawn
    Ref<DragList> list;

    void hide() { popup->hide(); }
    void destroy();

private:
    void createItem(size_t index);
    void onClickFriend(const FriendModel& opponent);

    FriendsModel::Friends opponents;
    Ref<Popup> popup;
};

#pragma once
#include "meta/mode/versus/VersusInboxModel.h"
#include "meta/ui/Popup.h"

class DragList;
class VersusInboxItemView;

// The window with all of the player's friend challenges, in three groups: the player's turn, the friend's turn, decided.
class VersusInboxView : public Owner {
public:
    explicit VersusInboxView(const VersusInboxModel& model);
    void build();

    std::vector<Ref<VersusInboxItemView>> vItem;  // titles and entries, as far as they are drawn
    Ref<DragList> list;

    void hide() { popup->hide(); }
    void destroy();

private:
    // A row to be: the title of a group, or else an entry.
    struct Slot {
        std::string_view titleKey;
        VersusInboxEntryModel entry;
    };
    void createItem(size_t slot);
    void onClickNew();

    std::vector<Slot> slots;
    Ref<Popup> popup;
};

#pragma once
#include "engine/screen/ItemsView.h"

class InboxItemView;
class InboxModel;
class MobileInboxUtil;
class Popup;
struct InboxEvent;

// The window of the inbox: a row for each of the first entries, and a button that accepts all.
class InboxView : public ItemsView {
public:
    explicit InboxView(Ref<InboxModel> model) : model(std::move(model)) {}
    void build();
    void hide() override;
    void destroy() override;

    Ref<MobileInboxUtil> list;
    std::vector<Ref<InboxItemView>> vItems;  // from the top, without those that have left

    void createItems() override;

private:
    void onItemRemove(const InboxEvent& event);
    void refreshItemPositions();
    void onClickClose();
    void onClickAll();
    void acceptNextPass();

    const Ref<InboxModel> model;
    Ref<Popup> popup;
    bool isAcceptAll = false;  // from then on the rows stay as they are
};

#pragma once
#include "engine/screen/ItemsView.h"

class CheckBox;
class Clip;
class Image;
class InviteItemView;
class MobileInviteUtil;
class Popup;
struct InviteModel;

// The window in which the player ticks friends to invite, or to send a life to.
class InviteView : public ItemsView {
public:
    explicit InviteView(Ref<InviteModel> model) : model(std::move(model)) {}
    void build();
    void hide() override;
    void destroy() override;

    Ref<MobileInviteUtil> list;
    std::vector<Ref<InviteItemView>> cells;
    int reward = 0;  // gold bars for those who are ticked, if they are invited

    void createItems() override;

private:
    void fill(Clip& content);
    void recount();
    void onClickSelectAll();
    void onClickSend();
    void onClickClose();
    void trackClick(std::string_view label) const;
    void trackResult(size_t count, std::string_view action) const;

    const Ref<InviteModel> model;
    Ref<Popup> popup;
    Ref<Clip> selectAllClip, prize;
    Ref<CheckBox> selectAll;
    Ref<Image> prizeImage;
};

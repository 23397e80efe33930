#pragma once
#include "engine/screen/ItemsView.h"
#include "runtime/core/Callback.h"

class CheckBox;
class Clip;
class DragList;
class GpuObject;
struct FriendModel;

// A friend to choose: picture, name and a check box, which is ticked at first.
class InviteItemView : public ItemView {
public:
    // `content` is a new "mcInviteItemSmall", which the owner places. `onToggle` hears of the player's taps.
    InviteItemView(Ref<FriendModel> friendModel, Ref<Clip> content, Callback onToggle);
    void build();
    void destroy() override;

    const Ref<FriendModel> friendModel;
    const Ref<Clip> content;
    Ref<CheckBox> select;

    // Who lacks a name, a picture or an id gets no cell.
    static bool canShow(const FriendModel& one);

    // One of the two: the live clip, all of which takes clicks, on the classic layer; or a picture of it, with the box as its button.
    void show(Container& parent);
    void createGpu(DragList& list);

    void onClick();
    // As the owner says; `onToggle` is not called. A picture shows it after refreshCheck().
    void setSelected(bool isSelected);
    void refreshCheck();

private:
    void loadPicture(double scale);

    const Ref<Clip> check;
    const Callback onToggle;
    Ref<GpuObject> gpuObject;
};

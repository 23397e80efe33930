/*
 * Keeps one friend's cell as a live clip and, for the drag list, as a picture drawn from that
 * clip. Whether the friend is chosen is held by the CheckBox that build() creates, and the picture
 * doesn't follow by itself: each change has to be drawn into it.
 */
#include "meta/social/invite/InviteItemView.h"

#include <cmath>

#include "engine/classic/CheckBox.h"
#include "engine/window/GpuObject.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/ui/DragList.h"
#include "runtime/vector/ClipText.h"

InviteItemView::InviteItemView(Ref<FriendModel> friendModel, Ref<Clip> clip, Callback onToggle)
    : friendModel(std::move(friendModel)),
      content(std::move(clip)),
      check(refTo(&content->clip("$check"))),
      onToggle(std::move(onToggle)) {}

bool InviteItemView::canShow(const FriendModel& one) { return !one.name.empty() && !one.pic.empty() && !one.facebookId.empty(); }

void InviteItemView::build() {
    select = make<CheckBox>(check, onToggle, true);
    content->text("$name").setText(PersonUtil::getName(friendModel->name, 20));
}

void InviteItemView::show(Container& parent) {
    parent.addChild(content);
    loadPicture(1);
}

void InviteItemView::createGpu(DragList& list) {
    if (gpuObject) return;
    loadPicture(list.scale);
    gpuObject = make<GpuObject>(*content, list.scale);
    // The clip is placed in units, the picture in whole pixels: x = 193 at scale 1.5 becomes 290.
    gpuObject->container->x = std::round(content->x * list.scale);
    gpuObject->container->y = std::round(content->y * list.scale);
    const auto onTap = [this, &list] {
        // Letting go after a drag must not toggle the box.
        if (!list.isDragged) onClick();
    };
    gpuObject->addEventToButton("$check", {this, onTap});
    gpuObject->updateButtonsIndex();
    list.container->addChild(gpuObject->container);
}

void InviteItemView::loadPicture(double scale) {
    const auto redraw = [this, scale] {
        // If the friend's picture arrives after createGpu(), the cell is drawn again; if earlier,
        // createGpu() draws it from the clip.
        if (gpuObject) gpuObject->updateImage(*content, scale);
    };
    PersonUtil::loadPicture(friendModel->pic, friendModel->pic, content->clip("$pic.$pic"), {0, 0, 50, 50}, {this, redraw});
}

void InviteItemView::onClick() {
    select->onClick();
    refreshCheck();
}

void InviteItemView::setSelected(bool isSelected) {
    select->enabled = isSelected;
    // Frame 1 is the ticked box, frame 2 the empty one.
    check->goToAndStop(isSelected ? 1 : 2);
}

void InviteItemView::refreshCheck() {
    if (gpuObject) gpuObject->updateButtonVisual(*check);
}

void InviteItemView::destroy() {
    if (gpuObject) gpuObject->destroy(true);
    select->destroy();
    content->removeFromParent();
    ItemView::destroy();
}

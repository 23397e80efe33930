#include "meta/store/gift/StoreGiftSelectView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/invite/InviteItemView.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/ui/DragList.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr Rect LIST{52, 123, 386, 320};
constexpr double COLUMN_WIDTH = 193, ROW_HEIGHT = 60, FIRST_ROW = 8;
constexpr size_t IN_SIGHT = 10;  // friends

void setActive(DisplayObject& button, bool isActive) {
    button.touchable = isActive;
    button.alpha = isActive ? 1 : 0.6;
}

}

void StoreGiftSelectView::build() {
    show("mcBuyGiftSelectFriend", LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION));
    content->child("$invite").visible = false;
    addButton("$button", LanguageKey::CHRISTMAS_GIFT_CONFIRM, {this, &StoreGiftSelectView::onClickConfirm});
    setActive(content->child("$button"), false);
    createItems();
}

void StoreGiftSelectView::createItems() {
    const auto& model = FriendsController::getInstance().model;
    if (!model) {
        delayedCall(0.1, {this, &StoreGiftSelectView::createItems});
        return;
    }
    const auto& friends = model->vFriend;
    if (friends.empty()) return showInvitation();

    list = make<DragList>(LIST, 1);
    content->addChild(list->mask);
    for (size_t place = 0; place < friends.size(); place++) {
        if (!InviteItemView::canShow(*friends[place])) continue;
        const auto cell = ClipLibrary::app().create("mcInviteItemSmall");
        cell->x = double(place % 2) * COLUMN_WIDTH;
        cell->y = FIRST_ROW + double(place / 2) * ROW_HEIGHT;
        const auto onTap = [this, index = items.size()] { onClickItem(index); };
        items.push_back(make<InviteItemView>(friends[place], cell, Callback(this, onTap)));
        items.back()->setSelected(false);
        items.back()->show(*list->container);
        list->setLength(cell->y + ROW_HEIGHT);
    }
    if (friends.size() > IN_SIGHT) list->addEvents();
}

// On a phone there is no page around the game to invite from: the button only closes the window.
void StoreGiftSelectView::showInvitation() {
    content->child("$invite").visible = true;
    content->text("$invite.$text").setMarkup(LanguageData::localize(LanguageKey::CHRISTMAS_FRIENDS));
    addButton("$invite.$button", LanguageKey::INVITE, {this, [] { StoreGiftController::getInstance().hide(); }});
}

// Only the last friend who was tapped is ticked.
void StoreGiftSelectView::onClickItem(size_t index) {
    if (!list->isDragged) currentItem = items[index];
    for (const auto& item : items) item->setSelected(item == currentItem);
    setActive(content->child("$button"), currentItem != nullptr);
}

void StoreGiftSelectView::onClickConfirm() {
    auto& gifts = StoreGiftController::getInstance();
    gifts.setCurrentFriend(currentItem->friendModel);
    gifts.goOnTo(&StoreGiftController::showOptions);
}

void StoreGiftSelectView::destroy() {
    for (const auto& item : std::exchange(items, {})) item->destroy();
    currentItem = nullptr;
    if (list) list->destroy();
    StoreGiftBasicView::destroy();
}

/*
 * Lists the friends in two columns and hands the ticked one to StoreGiftController. createItems()
 * waits for the friends model, then shows the invitation or joins the frame loop, whose update()
 * makes the cells as they scroll into sight. A tap goes to onClickItem(), which sets currentItem
 * and enables the confirm button; onClickConfirm() relies on that.
 */
#include "meta/store/gift/StoreGiftSelectView.h"

#include <ranges>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/LoopManager.h"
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

// Two friends share a row: places 4 and 5 both give 8 + 2 * 60 = 128.
double getTop(size_t place) { return FIRST_ROW + double(place / 2) * ROW_HEIGHT; }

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
        // A missing model means that the friends aren't known yet, so it is asked for again; an
        // empty list is an answer, and leads to the invitation.
        delayedCall(0.1, {this, &StoreGiftSelectView::createItems});
        return;
    }
    friends = model->vFriend;
    if (friends.empty()) return showInvitation();

    list = make<DragList>(LIST, 1);
    list->setLength(getTop(friends.size() - 1) + ROW_HEIGHT);
    // Ten friends need 8 + 5 * 60 = 308 and fit the height of 320; the eleventh makes it 368, so
    // only then can the list be dragged.
    if (friends.size() > IN_SIGHT) list->addEvents();
    content->addChild(list->mask);
    LoopManager::getInstance().add(this);
}

// The list may be long: a cell is made when it comes into sight, one a frame, and only drawn while it is there.
void StoreGiftSelectView::update() {
    // A row counts while some part of it is within the list. With the container at -100, the first
    // row has its top at -92 and is out, the second at -32 and is in.
    const auto isInSight = [this](size_t place) {
        const double top = getTop(place) + list->container->y;
        return top > -ROW_HEIGHT && top < LIST.height;
    };
    for (const auto& [place, item] : items) item->content->visible = isInSight(place);
    for (size_t place = 0; place < friends.size(); place++) {
        // The return leaves the other new cells to later frames. A friend whom canShow() turns
        // down is asked about again in the next frame and doesn't hold up those after.
        if (isInSight(place) && !items.contains(place) && InviteItemView::canShow(*friends[place])) return createItem(place);
    }
}

void StoreGiftSelectView::createItem(size_t place) {
    const auto cell = ClipLibrary::app().create("mcInviteItemSmall");
    cell->x = double(place % 2) * COLUMN_WIDTH;
    cell->y = getTop(place);
    const auto item = make<InviteItemView>(friends[place], cell, Callback(this, [this, place] { onClickItem(place); }));
    item->setSelected(false);
    item->show(*list->container);
    items[place] = item;
}

// On a phone there is no page around the game to invite from: the button only closes the window.
void StoreGiftSelectView::showInvitation() {
    content->child("$invite").visible = true;
    content->text("$invite.$text").setMarkup(LanguageData::localize(LanguageKey::CHRISTMAS_FRIENDS));
    addButton("$invite.$button", LanguageKey::INVITE, {this, [] { StoreGiftController::getInstance().hide(); }});
}

// Only the last friend who was tapped is ticked.
void StoreGiftSelectView::onClickItem(size_t place) {
    // While the list is dragged the choice stays as it was. It may still be none then, so the
    // button is enabled only if there is one.
    if (!list->isDragged) currentItem = items.at(place);
    for (const auto& item : items | std::views::values) item->setSelected(item == currentItem);
    setActive(content->child("$button"), currentItem != nullptr);
}

void StoreGiftSelectView::onClickConfirm() {
    auto& gifts = StoreGiftController::getInstance();
    // The options window reads the selected friend as it is built, so this comes before goOnTo().
    gifts.setCurrentFriend(currentItem->friendModel);
    gifts.goOnTo(&StoreGiftController::showOptions);
}

void StoreGiftSelectView::destroy() {
    LoopManager::getInstance().remove(this);
    for (const auto& [place, item] : std::exchange(items, {})) item->destroy();
    currentItem = nullptr;
    // There is no list when the window closes while it waits for the friends or shows the
    // invitation.
    if (list) list->destroy();
    StoreGiftBasicView::destroy();
}

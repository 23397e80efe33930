/*
 * Shows the chosen friend's name and picture and then adds one row for each package. build() reads
 * selectedFriend of StoreGiftController straight away, so the friend must be set before it is
 * called. createItems() makes a single row and schedules itself again until the table of packages
 * is used up.
 */
#include "meta/store/gift/StoreGiftOptionsView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftOptionsItemView.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void StoreGiftOptionsView::build() {
    const auto& receiver = *StoreGiftController::getInstance().selectedFriend;
    show("mcBuyGiftOptions", LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_2));
    content->text("$user.$to").setText(LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_TO));
    content->text("$user.$text").setText(PersonUtil::getFirstName(receiver.name));
    showPicture("$user", receiver.pic);
    delayedCall(0, {this, &StoreGiftOptionsView::createItems});
}

// One a frame, while the window is on its way.
void StoreGiftOptionsView::createItems() {
    constexpr double LEFT = 32, TOP = 180, ROW_HEIGHT = 100;
    const size_t row = items.size();
    // The number of rows made so far is the index of the next one: with two rows made, the third
    // package goes to y = 180 + 2 * 100 = 380.
    items.push_back(make<StoreGiftOptionsItemView>(*content, STORE_GIFT_PACKAGES[row], Point{LEFT, TOP + ROW_HEIGHT * double(row)}));
    if (items.size() < std::size(STORE_GIFT_PACKAGES)) delayedCall(0, {this, &StoreGiftOptionsView::createItems});
}

void StoreGiftOptionsView::destroy() {
    // The rows are taken down before the base class does its own part.
    for (const auto& item : std::exchange(items, {})) item->destroy();
    StoreGiftBasicView::destroy();
}

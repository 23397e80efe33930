/*
 * Opens the window that suggests a gift and, on a tap, has the controller replace it with the
 * choice of a friend.
 */
#include "meta/store/gift/StoreGiftBuyView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/store/gift/StoreGiftController.h"

void StoreGiftBuyView::build() {
    show("mcBuyGift", LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_5));
    addButton("$button", LanguageKey::CHRISTMAS_GIFT_SEND, {this, &StoreGiftBuyView::onClickSend});
}

void StoreGiftBuyView::onClickSend() { StoreGiftController::getInstance().goOnTo(&StoreGiftController::showSelectFriend); }

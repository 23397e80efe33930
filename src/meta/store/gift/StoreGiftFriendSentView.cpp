/*
 * Confirms a sent gift with the picture of its package and the names of the friend and the player,
 * and offers to share it. Friend and package come from the controller, so selectedFriend has to be
 * set and currentPackageId has to be a known package.  The controller opens this window only after
 * a successful reply for the chosen friend.
 */
#include "meta/store/gift/StoreGiftFriendSentView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "runtime/vector/Clip.h"

void StoreGiftFriendSentView::build() {
    auto& gifts = StoreGiftController::getInstance();
    const auto& player = UserDataController::getInstance().model;
    const int number = StoreGiftPackage::of(gifts.currentPackageId)->number;
    useControllerToHide = false;
    show("mcBuyGiftSent", LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_3));
    content->clip("$gift").goToAndStop(number);
    showPerson("$to", LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_TO, gifts.selectedFriend->name, gifts.selectedFriend->pic);
    showPerson("$from", LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_FROM, player.name, player.pic);
    // The number is copied into the callback, as the tap comes long after build() has returned.
    addButton("$share", LanguageKey::SHARE, {this, [number] { StoreGiftController::getInstance().shareSentGift(number); }});
}

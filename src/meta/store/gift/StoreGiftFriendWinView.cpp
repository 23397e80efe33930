/*
 * Presents the controller's currentGift, with its contents and, if known, its sender. The gift has
 * to be set before build() and still be the same at the tap, when redeemGift() reads it again.
 * After collecting, the player is led on to the window that suggests sending a gift.
 */
#include "meta/store/gift/StoreGiftFriendWinView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/util/StringUtil.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/store/gift/StoreGiftArt.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "runtime/vector/Clip.h"

namespace {

std::string describe(const FriendModel* sender) {
    // A gift without a known sender is said to be from "someone", in the player's language and
    // with a capital.
    const auto name =
        sender ? PersonUtil::getFirstName(sender->name) : StringUtil::capitalise(LanguageData::localize(LanguageKey::SOMEONE));
    return StringUtil::fill(LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_4), {{"[friend]", name}});
}

}

void StoreGiftFriendWinView::build() {
    const auto& gift = *StoreGiftController::getInstance().currentGift;
    useControllerToHide = false;
    show("mcBuyGiftWin", describe(gift.from.get()));
    StoreGiftArt::showContents(*content, StoreGiftPackage::of(gift.packageId));
    // The whole part is hidden without a sender, since there is neither name nor picture to fill
    // it with.
    content->child("$from").visible = gift.from != nullptr;
    if (gift.from) showPerson("$from", LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_FROM, gift.from->name, gift.from->pic);
    addButton("$button", LanguageKey::QUESTS_COLLECT, {this, &StoreGiftFriendWinView::onClickCollect});
}

// Who has got a gift may like to send one.
void StoreGiftFriendWinView::onClickCollect() {
    // This only asks for the gift; its contents are credited when the server has agreed, which may
    // be after the window has closed.
    StoreGiftController::getInstance().redeemGift();
    hide();
    // Tied to the map's visit and not to this view, which may have ended before the second is
    // over.
    delayedCall(1, {MapController::getInstance().visit, [] { StoreGiftController::getInstance().showBuy(); }});
}

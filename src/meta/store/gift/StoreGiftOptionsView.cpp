#include "meta/store/gift/StoreGiftOptionsView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftOptionsItemView.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void StoreGiftOptionsView::build() {
    const auto& receiver = *StoreGiftController::getInstance().selectedFriend;
    show("mcBuyGiftOptions", LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_2));
    content->text("$user.$to").setText(LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_DESCRIPTION_TO));
    content->text("$user.$text").setText(PersonUtil::getFirstName(receiver.name));
    showPicture("$user", receiver.pic);
    createItems();
}

void StoreGiftOptionsView::createItems() {
    constexpr double LEFT = 32, TOP = 180, ROW_HEIGHT = 100;
    for (const auto& package : STORE_GIFT_PACKAGES) {
        items.push_back(make<StoreGiftOptionsItemView>(*content, package, Point{LEFT, TOP + ROW_HEIGHT * (package.number - 1)}));
    }
}

void StoreGiftOptionsView::destroy() {
    for (const auto& item : std::exchange(items, {})) item->destroy();
    StoreGiftBasicView::destroy();
}

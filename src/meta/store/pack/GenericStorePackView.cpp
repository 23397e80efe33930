/*
 * Fills one window layout for each of four timed packs, which an Offer record tells apart.
 * findOffer() picks the record by the state of PackUtil; build() writes the contents, opens the
 * popup and lays a countdown over it. The item names come from StoreData, so
 * PackPurchase::prepare() has to run before build().
 */
#include "meta/store/pack/GenericStorePackView.h"

#include "base/config/PackUtil.h"
#include "base/language/LanguageKey.h"
#include "engine/util/NumberUtil.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/pack/PackCountdown.h"
#include "meta/store/pack/StoreStarterPackButton.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"

namespace {

using Offer = GenericStorePackView::Offer;
using namespace PackContents;

constexpr Offer SUPER_OFFER = {Transaction::SUPER_PACK, "super_pack_", LanguageKey::SUPER_PACK_LOWER, "super", SUPER, 1};
constexpr Offer CHAMPIONS_OFFER = {
    Transaction::CHAMPIONS_PACK, "champions_pack_", LanguageKey::CHAMPIONS_PACK_LOWER, "champions", CHAMPIONS, 2};
constexpr Offer SPRING_OFFER = {Transaction::SALES_PACK, "sales_", LanguageKey::SPRING_SALE_TITLE, "champions", SEASONAL, 3};
constexpr Offer VALENTINES_OFFER = {
    Transaction::VALENTINES_PACK, "valentines_new_pack_", LanguageKey::VALENTINES_SALE_TITLE, "champions", SEASONAL, 4};

constexpr Rect COUNTDOWN_BOX = {48, 100, 400, 33};

}

const Offer* GenericStorePackView::findOffer() {
    // The order decides when several of these hold: a seasonal pack goes before the champions
    // pack, and that before the super pack.
    if (PackUtil::isSpring()) return &SPRING_OFFER;
    if (PackUtil::isValentines) return &VALENTINES_OFFER;
    if (PackUtil::isChampionsPack) return &CHAMPIONS_OFFER;
    return PackUtil::isSuperPack ? &SUPER_OFFER : nullptr;
}

void GenericStorePackView::build() {
    content->clip("$scene").goToAndStop(offer.scene);
    content->child("$timer").visible = false;
    setContents();
    // This makes the popup, whose scale and container the countdown needs.
    show();
    const Callback onEnd(this, &GenericStorePackView::onTimeUp);
    countdown = make<PackCountdown>(StoreStarterPackButton::getOfferTime(), COUNTDOWN_BOX, 24, popup->scale, onEnd);
    popup->container->addChild(countdown->textField);
}

void GenericStorePackView::setContents() {
    const auto& pack = offer.pack;
    setSlot(2, shuffle, Text::join(pack.shuffles, "x"), StoreData::STARTER_PACK_POWER_01);
    // Compared by address, not by contents. A constexpr at namespace scope is a separate object in
    // each source file, so an Offer that was defined elsewhere would not be taken for a seasonal
    // one.
    if (&pack == &SEASONAL) {
        setOffer(offer.title, pack, Text::of(pack.gold));
        setSlot(3, hammer, Text::join(pack.hammers, "x"), StoreData::STARTER_PACK_POWER_02);
        setSlot(4, infiniteLives, "24h", StoreData::STARTER_PACK_POWER_03);
    } else {
        // The gold of the super and champions packs includes the bonus from PackUtil; the seasonal
        // gold above is shown as it stands.
        setOffer(offer.title, pack, NumberUtil::round(Text::of(PackUtil::getGoldAmount(pack.gold))));
        setSlot(3, wand, Text::join(pack.wands, "x"), StoreData::STARTER_PACK_POWER_02);
        setSlot(4, hammer, Text::join(pack.hammers, "x"), StoreData::STARTER_PACK_POWER_03);
    }
}

void GenericStorePackView::onClickBuy() {
    // The spring pack's context ends in the name of the event, the others' in the player's level,
    // as in "super_pack_42".
    buy(offer.type, Text::join(offer.context, &offer == &SPRING_OFFER ? PackUtil::event : Text::of(StoreData::maxLevel)));
}

void GenericStorePackView::onTimeUp() {
    // The time may run out while the window is already closing, and then there is nothing left to
    // hide.
    if (!popup->isClosing) StoreController::getInstance().hide();
}

int GenericStorePackView::getSecondsLeft() const { return countdown->getSeconds(); }

void GenericStorePackView::destroy() {
    // The reference isn't cleared: onClickClose() asks for the seconds left after it has hidden
    // the window.
    countdown->destroy();
    StorePackView::destroy();
}

/*
 * Fills the starter pack's window with the contents that PackContents::getStarter() gives, and
 * leaves the purchase to the base class. The offer and slots are set before show().
 */
#include "meta/store/pack/StoreStarterPackView.h"

#include "base/language/LanguageKey.h"
#include "engine/util/NumberUtil.h"
#include "meta/store/StoreData.h"
#include "meta/store/transaction/Transaction.h"
#include "runtime/core/Text.h"

void StoreStarterPackView::build() {
    const auto& pack = PackContents::getStarter();
    setOffer(LanguageKey::STARTER_PACK_LOWER, pack, NumberUtil::round(Text::of(pack.shownGold)));
    setSlot(2, shuffle, Text::join(pack.shuffles, "x"), StoreData::STARTER_PACK_POWER_01);
    setSlot(3, hammer, Text::join(pack.hammers, "x"), StoreData::STARTER_PACK_POWER_03);
    show();
}

void StoreStarterPackView::onClickBuy() {
    const char group = PackContents::getStarter().group;
    // Group A is left out of the context: at level 12 it gives "starter_pack_12", while group B
    // gives "starter_pack_B_12".
    buy(Transaction::STARTER_PACK, Text::join("starter_pack_", group == 'A' ? "" : Text::join(group, "_"), StoreData::maxLevel));
}

/*
 * Grants what a paid order holds from its SKU alone, with no request waiting for it. The SKU is
 * put in upper case and looked up in the price list, also with a leading "P" taken off, and the
 * row found decides between a pack, a gift, a deal and gold. receivePurchase asks canGrant first,
 * so an unknown SKU changes nothing.
 */
#include "meta/store/transaction/AndroidPurchaseManager.h"

#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "meta/store/StoreData.h"
#include "meta/store/deal/DailyDealController.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/pack/PackContents.h"
#include "meta/store/transaction/MobileStoreData.h"
#include "runtime/core/Text.h"

namespace {

// "PGEN_2" is the package "GEN_2", bought during the promotion.
const TransactionOptionModel* findPromoted(std::string_view id) {
    // "PROMO_1" starts with P too, but "ROMO_1" is no package, so that SKU is left to the ordinary
    // lookup.
    return id.starts_with('P') ? MobileStoreData::find(MobileStoreData::PACKAGES, id.substr(1)) : nullptr;
}

bool isGift(std::string_view id) { return id.starts_with("CRPK") && MobileStoreData::getProduct(id); }

}

bool AndroidPurchaseManager::canGrant(std::string_view sku) {
    const auto id = Text::upper(sku);
    // For a gift a row in the price list isn't enough: its receiver must be known as well.
    if (isGift(id)) return StoreGiftController::knowsReceiver(id);
    return MobileStoreData::getOptionById(id) || findPromoted(id);
}

void AndroidPurchaseManager::receivePurchase(std::string_view sku, bool marksAsPaying) {
    if (!canGrant(sku)) return;
    const auto id = Text::upper(sku);
    const auto* const promoted = findPromoted(id);
    // canGrant has made sure that one of the two exists; a gift has a row too, since isGift looks
    // for it.
    const auto& option = promoted ? *promoted : *MobileStoreData::getOptionById(id);
    // The reason for the purchase isn't saved, so it is reported without one.
    if (marksAsPaying) GameRequestController::getInstance().savePurchase(option.packageID, option.price, option.currency, "");
    // A pack leaves here, before the player is set as paying.
    if (!option.type.empty()) return PackContents::grant(option.type);
    auto& player = UserDataController::getInstance();
    if (marksAsPaying) player.model.setPayingUser(true);
    if (isGift(id)) return StoreGiftController::getInstance().saveGift(id);
    if (!option.deal.empty()) return DailyDealController::getInstance().receiveDeal(option.deal);
    player.changeCoinsAmount(promoted ? StoreData::getPromotionGold(option.getGold()) : option.getGold());
}

#include "meta/store/transaction/AndroidPurchaseManager.h"

#include "base/player/UserDataController.h"
#include "meta/store/pack/PackContents.h"
#include "meta/store/transaction/MobileStoreData.h"
#include "runtime/core/Text.h"

bool AndroidPurchaseManager::canGrant(std::string_view sku) {
    const auto* const option = MobileStoreData::getOptionById(Text::upper(sku));
    return option && option->deal.empty();
}

void AndroidPurchaseManager::receivePurchase(std::string_view sku) {
    const auto* const option = MobileStoreData::getOptionById(Text::upper(sku));
    if (!option) return;
    if (!option->type.empty()) return PackContents::grant(option->type);
    auto& player = UserDataController::getInstance();
    player.model.setPayingUser(true);
    player.changeCoinsAmount(option->getGold());
}

#include "base/player/InventoryItemModel.h"

#include "base/analytics/MixpanelController.h"
#include "base/analytics/MixpanelUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"

void InventoryItemModel::setQuantity(int count) {
    quantity = count;
    States::setData(Text::join(States::INVENTORY_ITEM_QUANTITY, id), count);
}

void InventoryItemModel::changeQuantity(int amount, const CallbackWith<bool>& then) {
    trackEvent(amount);
    pending += amount;
    const auto finish = [=, this](bool success) {
        pending -= amount;
        if (success) setQuantity(quantity + amount);
        then(success);
    };
    if (!RankingGlobal::hasFacebookData) return finish(true);
    GameRequestController::getInstance().updateInventoryItem(
        id, amount, false, {this, [finish](const Value& reply) { finish(reply["success"].toText() == "true"); }});
}

void InventoryItemModel::trackEvent(int amount) const {
    const auto* const type = MixpanelUtil::isPower(id) ? "power" : "booster";
    const auto name = MixpanelUtil::getPowerName(id);
    const int level = MixpanelUtil::level.value_or(UserDataController::getInstance().model.maxLevel);
    auto& analytics = MixpanelController::getInstance();
    if (amount > 0) {
        analytics.receiveConsumable(type, name, level, amount);
    } else {
        analytics.useConsumable(type, name, level);
    }
}

/*
 * Holds one item's quantity and writes each change to the device at once. changeQuantity also
 * reports to analytics and queues the change for the server, while add and setQuantity stay local.
 */
#include "base/player/InventoryItemModel.h"

#include <limits>

#include "base/analytics/MixpanelController.h"
#include "base/analytics/MixpanelUtil.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"

void InventoryItemModel::setQuantity(int count) {
    quantity = count;
    // The same key that InventoryController::init removes.
    States::setData(Text::join(States::INVENTORY_ITEM_QUANTITY, id), count);
}

void InventoryItemModel::add(int amount) {
    using Limits = std::numeric_limits<int>;
    // Added in 64 bits and then clamped, so the sum can't overflow an int.
    setQuantity(int(std::clamp<int64_t>(int64_t(quantity) + amount, Limits::min(), Limits::max())));
}

void InventoryItemModel::changeQuantity(int amount, const CallbackWith<bool>& then) {
    trackEvent(amount);
    add(amount);
    // The server gets the difference, not the new total.
    GameRequestController::getInstance().updateInventoryItem(id, amount);
    then(true);
}

void InventoryItemModel::trackEvent(int amount) const {
    const auto* const type = MixpanelUtil::isPower(id) ? "power" : "booster";
    const auto name = MixpanelUtil::getPowerName(id);
    // When analytics has no level set, the player's highest level stands in.
    const int level = MixpanelUtil::level.value_or(UserDataController::getInstance().model.maxLevel);
    auto& analytics = MixpanelController::getInstance();
    if (amount > 0) {
        analytics.receiveConsumable(type, name, level, amount);
    } else {
        analytics.useConsumable(type, name, level);
    }
}

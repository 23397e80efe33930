#include "game/inventory/InventoryController.h"

#include <algorithm>

#include "app/analytics/MixpanelController.h"
#include "app/analytics/MixpanelUtil.h"
#include "data/States.h"
#include "data/UserDataController.h"
#include "game/level/flow/LevelController.h"

void InventoryItemModel::setQuantity(int count) {
    quantity = count;
    States::setData(Text::join(States::INVENTORY_ITEM_QUANTITY, id), count);
}

void InventoryItemModel::trackEvent(int amount) const {
    const auto* const type = MixpanelUtil::isPower(id) ? "power" : "booster";
    const auto name = MixpanelUtil::getPowerName(id);
    const auto& playing = LevelController::getInstance().currLevelModel;
    const int level = playing ? playing->number : UserDataController::getInstance().model.maxLevel;
    auto& analytics = MixpanelController::getInstance();
    if (amount > 0) {
        analytics.receiveConsumable(type, name, level, amount);
    } else {
        analytics.useConsumable(type, name, level);
    }
}

InventoryItemModel* InventoryModel::getItemById(std::string_view id) {
    const auto found = std::find_if(vItem.begin(), vItem.end(), [&](auto& item) { return item.id == id; });
    return found == vItem.end() ? nullptr : &*found;
}

void InventoryController::init(const Value& items) {
    model = {};
    for (const auto& item : items.list()) {
        model.vItem.push_back({item["itemId"].toText()});
        model.vItem.back().setQuantity(item["quantity"].toInt());
    }
}

/*
 * Keeps the counts of the player's powers and boosters and carries changes to the device, the
 * server and the analytics. A change goes through changeAmount to the item, which holds it as
 * pending until the reply comes and then settles it with setQuantity, where the count is also
 * written to the device. Packs go another way: updateModel counts their items one by one, and
 * savePack tells the server.
 */
#include "game/inventory/InventoryController.h"

#include <algorithm>

#include "app/analytics/MixpanelController.h"
#include "app/analytics/MixpanelUtil.h"
#include "data/RankingGlobal.h"
#include "data/States.h"
#include "data/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "net/GameRequestController.h"

void InventoryItemModel::setQuantity(int count) {
    quantity = count;
    States::setData(Text::join(States::INVENTORY_ITEM_QUANTITY, id), count);
}

// With 5 owned, a change of -1 makes available() 4 at once. On success quantity becomes 4 and
// pending returns to 0; on failure pending alone is undone, so 5 are available again. The
// analytics hear of the change before its outcome is known.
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
    const auto& playing = LevelController::getInstance().currLevelModel;
    const int level = playing ? playing->number : UserDataController::getInstance().model.maxLevel;
    auto& analytics = MixpanelController::getInstance();
    if (amount > 0) {
        analytics.receiveConsumable(type, name, level, amount);
    } else {
        analytics.useConsumable(type, name, level);
    }
}

InventoryItemModel* InventoryModel::getItemById(std::string_view id) const {
    const auto found = std::find_if(vItem.begin(), vItem.end(), [&](auto& item) { return item->id == id; });
    return found == vItem.end() ? nullptr : found->get();
}

// Doesn't check whether the id is there already, as create() does; of two items with one id,
// getItemById would find the first.
InventoryItemModel& InventoryModel::addItem(std::string_view id, int amount, bool sync) {
    vItem.push_back(make<InventoryItemModel>(std::string(id)));
    vItem.back()->setQuantity(amount);
    if (sync) GameRequestController::getInstance().updateInventoryItem(id, amount, true);
    return *vItem.back();
}

void InventoryController::init(const Value& items) {
    model = {};
    for (const auto& item : items.list()) model.addItem(item["itemId"].toText(), item["quantity"].toInt());
}

void InventoryController::create(std::string_view id, int amount) {
    if (!model.getItemById(id)) model.addItem(id, amount, true);
}

// Without an item of this id nothing happens, and `then` isn't called either.
void InventoryController::changeAmount(std::string_view id, int amount, const CallbackWith<bool>& then) {
    if (auto* const item = model.getItemById(id)) item->changeQuantity(amount, then);
}

int InventoryController::getAvailable(std::string_view id) const {
    const auto* const item = model.getItemById(id);
    return item ? item->available() : 0;
}

void InventoryController::updateModel(std::string_view id, int amount) {
    if (auto* const item = model.getItemById(id)) item->setQuantity(item->quantity + amount);
}

void InventoryController::savePack(const Value& pack) { GameRequestController::getInstance().saveInventoryPack(pack); }

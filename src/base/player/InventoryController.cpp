/*
 * Keeps the player's items in a model that init fills anew from a list, and that the other methods
 * search by id. Changes go through the item itself, which saves its quantity on the device.
 */
#include "base/player/InventoryController.h"

#include <algorithm>

#include "base/net/GameRequestController.h"
#include "base/player/BoosterNames.h"
#include "base/player/PowerNames.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "runtime/core/Text.h"

int InventoryController::getFirstAmount(std::string_view id) {
    return std::ranges::count(PowerNames::LIST, id) + std::ranges::count(BoosterNames::LIST, id) > 0 ? FIRST_AMOUNT : 0;
}

void InventoryController::init(const Value& items) {
    // The device must not remember items of whoever played before.
    const auto forget = [](std::string_view id) {
        SharedObjectPersist::getInstance().removeData(Text::join(States::INVENTORY_ITEM_QUANTITY, id));
    };
    // Without a list the saved quantities stay as they are.
    if (items.isList()) {
        std::ranges::for_each(PowerNames::LIST, forget);
        std::ranges::for_each(BoosterNames::LIST, forget);
    }
    model = {};
    // Not synced, and a negative quantity counts as 0.
    for (const auto& item : items.list()) model.addItem(item["itemId"].toText(), std::max(item["quantity"].toInt(), 0));
}

void InventoryController::create(std::string_view id, int amount) {
    // An item that is already there keeps its amount, so this can be called before any change.
    if (!model.getItemById(id)) model.addItem(id, amount, true);
}

void InventoryController::changeAmount(std::string_view id, int amount, const CallbackWith<bool>& then) {
    // For an item the player never had nothing changes and `then` isn't called; call create first.
    if (auto* const item = model.getItemById(id)) item->changeQuantity(amount, then);
}

int InventoryController::getAvailable(std::string_view id) const {
    const auto* const item = model.getItemById(id);
    return item ? item->quantity : 0;
}

void InventoryController::updateModel(std::string_view id, int amount) {
    // Makes sure that the lookup below finds an item. A power that is new to the player starts
    // with 3, so a pack of 2 leaves 5.
    create(id, getFirstAmount(id));
    model.getItemById(id)->add(amount);
}

void InventoryController::savePack(const Value& pack) { GameRequestController::getInstance().saveInventoryPack(pack); }

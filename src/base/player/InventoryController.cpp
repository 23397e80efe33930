#include "base/player/InventoryController.h"

#include "base/net/GameRequestController.h"

void InventoryController::init(const Value& items) {
    model = {};
    for (const auto& item : items.list()) model.addItem(item["itemId"].toText(), item["quantity"].toInt());
}

void InventoryController::create(std::string_view id, int amount) {
    if (!model.getItemById(id)) model.addItem(id, amount, true);
}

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

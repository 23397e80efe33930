/*
 * Owns the items and finds them by a linear search, which returns the first match.
 */
#include "base/player/InventoryModel.h"

#include <algorithm>

#include "base/net/GameRequestController.h"

InventoryItemModel* InventoryModel::getItemById(std::string_view id) const {
    const auto found = std::find_if(vItem.begin(), vItem.end(), [&](auto& item) { return item->id == id; });
    return found == vItem.end() ? nullptr : found->get();
}

InventoryItemModel& InventoryModel::addItem(std::string_view id, int amount, bool sync) {
    // Nothing checks here whether the id is already present; InventoryController::create looks
    // first.
    vItem.push_back(make<InventoryItemModel>(std::string(id)));
    vItem.back()->setQuantity(amount);
    // Only with `sync` does the server hear of the new item.
    if (sync) GameRequestController::getInstance().updateInventoryItem(id, amount, true);
    return *vItem.back();
}

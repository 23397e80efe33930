#pragma once
#include <vector>

#include "base/player/InventoryItemModel.h"

class InventoryModel {
public:
    std::vector<Ref<InventoryItemModel>> vItem;

    InventoryItemModel* getItemById(std::string_view id) const;  // none when the player never had one
    InventoryItemModel& addItem(std::string_view id, int amount, bool sync = false);
};

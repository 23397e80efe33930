#pragma once
#include <string>
#include <vector>

#include "runtime/value/Value.h"

// So many of a power or a booster, kept on the device.
class InventoryItemModel {
public:
    std::string id;  // of PowerNames or BoosterNames
    int quantity = 0;
    void setQuantity(int count);

    // Tells the product analytics of so many that came; 0 or less: of one that was used.
    void trackEvent(int amount) const;
};

class InventoryModel {
public:
    std::vector<InventoryItemModel> vItem;

    InventoryItemModel* getItemById(std::string_view id);  // none when the player never had one
};

// What the player owns for use in levels.
class InventoryController : public Owner {
public:
    static InventoryController& getInstance() { return single<InventoryController>(); }

    InventoryModel model;

    void init(const Value& items);  // [{itemId, quantity}], in place of all there was
};

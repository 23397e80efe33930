#pragma once
#include <string>

#include "runtime/core/Callback.h"

// How many of a power or a booster the player has, saved on the device.
class InventoryItemModel : public Owner {
public:
    explicit InventoryItemModel(std::string id) : id(std::move(id)) {}

    const std::string id;  // of PowerNames or BoosterNames
    int quantity = 0;
    void setQuantity(int count);
    void add(int amount);  // on this device only

    // Adds `amount`, which may be negative, at once, and queues the change for the account. `then` always gets true.
    void changeQuantity(int amount, const CallbackWith<bool>& then = {});

    // Tells the product analytics that the player got `amount`; if it is 0 or less, that one was used.
    void trackEvent(int amount) const;
};

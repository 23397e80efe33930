#pragma once
#include <string>

#include "runtime/core/Callback.h"

// So many of a power or a booster, kept on the device.
class InventoryItemModel : public Owner {
public:
    explicit InventoryItemModel(std::string id) : id(std::move(id)) {}

    const std::string id;  // of PowerNames or BoosterNames
    int quantity = 0;
    void setQuantity(int count);
    void add(int amount);  // on this device only

    // Gives so many, or takes them, at once; the account hears of it through the queue. `then` hears yes.
    void changeQuantity(int amount, const CallbackWith<bool>& then = {});

    // Tells the product analytics of so many that came; 0 or less: of one that was used.
    void trackEvent(int amount) const;
};

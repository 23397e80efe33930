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
    // What the player may use: a change counts from the moment it is made, however long the server takes to hear of it.
    int available() const { return quantity + pending; }

    // Gives so many, or takes them. A guest has them at once; for players who are logged in the server decides. `then` hears whether it
    // came to pass, but nothing of a change that waits for the network.
    void changeQuantity(int amount, const CallbackWith<bool>& then = {});

    // Tells the product analytics of so many that came; 0 or less: of one that was used.
    void trackEvent(int amount) const;

private:
    int pending = 0;  // the sum of the changes that the server hasn't answered
};

#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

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

class InventoryModel {
public:
    std::vector<Ref<InventoryItemModel>> vItem;

    InventoryItemModel* getItemById(std::string_view id) const;  // none when the player never had one
    InventoryItemModel& addItem(std::string_view id, int amount, bool sync = false);
};

// What the player owns for use in levels.
class InventoryController : public Owner {
public:
    static InventoryController& getInstance() { return single<InventoryController>(); }

    static constexpr int FIRST_AMOUNT = 3;  // of each power and booster

    InventoryModel model;  // a login replaces it at any time: look items up, don't keep them

    void init(const Value& items);  // [{itemId, quantity}], in place of all there was
    // The first of its kind, for a player who never had one.
    void create(std::string_view id, int amount);
    void changeAmount(std::string_view id, int amount, const CallbackWith<bool>& then = {});
    int getAvailable(std::string_view id) const;  // 0 when the player never had one

    // What a pack held: counted here, and told to the server as a whole, {coins, items: [{id, amount}]}.
    void updateModel(std::string_view id, int amount);
    void savePack(const Value& pack);
};

#pragma once
#include "base/player/InventoryModel.h"
#include "runtime/value/Value.h"

// What the player owns for use in levels.
class InventoryController : public Owner {
public:
    static InventoryController& getInstance() { return single<InventoryController>(); }

    static constexpr int FIRST_AMOUNT = 3;           // of each power and booster
    static int getFirstAmount(std::string_view id);  // 0 for any other item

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

/*
 * Keeps two kinds of records in the key-value store: claims, which mark an id as used, and debts,
 * which hold a prize until it is credited. A prize is written down with owe, then pay removes the
 * debt and hands the prize to credit, which passes it on to the player's coins, lives and
 * inventory. payLeftovers goes through what is still owed at the start.
 */
#include "base/player/Ledger.h"

#include "base/player/InventoryController.h"
#include "base/player/UserDataController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "runtime/core/Text.h"

namespace {

constexpr auto CLAIM = "runemeadow_claim_";  // goes on with the id
constexpr auto OWED = "runemeadow_owed";     // {id: {gold, lives, items, reason, level, keep}}

SharedObjectPersist& store() { return SharedObjectPersist::getInstance(); }

}

std::string Ledger::getAccount() { return States::getData(States::USER_DATA_ID).toText(); }

// Without an account it belongs to whoever plays now.
bool Ledger::isForCurrentPlayer(const Value& account) { return account.toText().empty() || account == Value(getAccount()); }

bool Ledger::claim(std::string_view id) {
    // A second call with the same id ends here, until release removes the mark.
    if (isClaimed(id)) return false;
    store().setData(Text::join(CLAIM, id), true);
    return true;
}

bool Ledger::isClaimed(std::string_view id) { return store().getData(Text::join(CLAIM, id)).toBool(); }

void Ledger::release(std::string_view id) { store().removeData(Text::join(CLAIM, id)); }

void Ledger::credit(const Prize& prize, bool updateInterface) {
    auto& player = UserDataController::getInstance();
    player.changeCoinsAmount(prize.gold, {.updateInterface = updateInterface, .reason = prize.reason, .level = prize.level});
    // Skipped for 0, since changeHeartsAmount would queue a call even for no lives.
    if (prize.lives != 0) player.changeHeartsAmount(prize.lives, true, updateInterface);
    auto& inventory = InventoryController::getInstance();
    for (const auto& [id, amount] : prize.items) {
        // changeAmount ignores items that don't exist, so the item is created first. For a player
        // who never had this power, a prize of 2 leaves 3 + 2 = 5.
        inventory.create(id, InventoryController::getFirstAmount(id));
        inventory.changeAmount(id, amount);
    }
}

void Ledger::owe(std::string_view id, const Prize& prize, Unpaid unpaid) {
    // All debts share one key: the whole object is read, changed in one entry and written back, so
    // the others are kept.
    auto owed = store().getData(OWED);
    owed.set(id, Value::Object{{"gold", prize.gold},
                               {"lives", prize.lives},
                               {"items", Value::Object(prize.items.begin(), prize.items.end())},
                               {"reason", prize.reason},
                               {"level", prize.level},
                               {"keep", unpaid == KEEP}});
    store().setData(OWED, owed);
}

bool Ledger::pay(std::string_view id, bool updateInterface) {
    const auto prize = getOwed(id);
    if (!prize) return false;
    // The debt goes before the credit, so a second call for the same id finds nothing to pay. Both
    // changes belong in the same step, or a kill between them could lose the prize.
    forget(id);
    credit(*prize, updateInterface);
    return true;
}

void Ledger::forget(std::string_view id) {
    auto owed = store().getData(OWED);
    owed.remove(id);
    store().setData(OWED, owed);
}

std::optional<Prize> Ledger::getOwed(std::string_view id) {
    const auto entry = store().getData(OWED)[id];
    // An entry that is missing or isn't an object counts as nothing owed.
    if (!entry.isObject()) return {};
    Prize prize{entry["gold"].toInt(), entry["lives"].toInt(), {}, entry["reason"].toText(), entry["level"].toInt()};
    for (const auto& [item, amount] : entry["items"].object()) prize.items[item] = amount.toInt();
    return prize;
}

std::vector<std::string> Ledger::getOwedIds(std::string_view prefix) {
    std::vector<std::string> ids;
    for (const auto owed = store().getData(OWED); const auto& [id, _] : owed.object()) {
        // An empty prefix matches every id, which payLeftovers relies on.
        if (id.starts_with(prefix)) ids.push_back(id);
    }
    return ids;
}

void Ledger::payLeftovers() {
    // Runs over a list of copied ids, so pay can remove debts meanwhile.
    for (const auto& id : getOwedIds("")) {
        // Prizes marked KEEP stay owed; their own code pays them.
        if (!store().getData(OWED)[id]["keep"].toBool()) pay(id);
    }
}

void Ledger::whenSaved(const Callback& callback) { store().whenSaved(callback); }

#include "base/player/Ledger.h"

#include <algorithm>

#include "base/player/InventoryController.h"
#include "base/player/UserDataController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "runtime/core/Text.h"

namespace {

constexpr auto CLAIM = "runemeadow_claim_";  // goes on with the id
constexpr auto OWED = "runemeadow_owed";     // {id: {gold, lives, items, reason, level, keep}}; an account's goes on with "_" and its id

SharedObjectPersist& store() { return SharedObjectPersist::getInstance(); }

// Where the prizes of whoever plays are written down: the account's first, then what a guest has left it.
std::vector<std::string> listPlaces() {
    const auto account = Ledger::getAccount();
    if (account.empty()) return {OWED};
    return {Text::join(OWED, "_", account), OWED};
}

std::string findPlace(std::string_view id) {
    const auto places = listPlaces();
    const auto found = std::ranges::find_if(places, [&](const auto& place) { return store().getData(place).has(id); });
    return found == places.end() ? places.front() : *found;
}

}

std::string Ledger::getAccount() { return States::getData(States::USER_DATA_ID).toText(); }

bool Ledger::isOwn(const Value& account) { return account.toText().empty() || account == Value(getAccount()); }

bool Ledger::claim(std::string_view id) {
    if (isClaimed(id)) return false;
    store().setData(Text::join(CLAIM, id), true);
    return true;
}

bool Ledger::isClaimed(std::string_view id) { return store().getData(Text::join(CLAIM, id)).toBool(); }

void Ledger::release(std::string_view id) { store().removeData(Text::join(CLAIM, id)); }

void Ledger::credit(const Prize& prize, bool updateInterface) {
    auto& player = UserDataController::getInstance();
    player.changeCoinsAmount(prize.gold, {.updateInterface = updateInterface, .reason = prize.reason, .level = prize.level});
    if (prize.lives != 0) player.changeHeartsAmount(prize.lives, true, updateInterface);
    auto& inventory = InventoryController::getInstance();
    for (const auto& [id, amount] : prize.items) {
        inventory.create(id, InventoryController::getFirstAmount(id));
        inventory.changeAmount(id, amount);
    }
}

void Ledger::owe(std::string_view id, const Prize& prize, Unpaid unpaid) {
    forget(id);
    const auto place = listPlaces().front();
    auto owed = store().getData(place);
    owed.set(id, Value::Object{{"gold", prize.gold},
                               {"lives", prize.lives},
                               {"items", Value::Object(prize.items.begin(), prize.items.end())},
                               {"reason", prize.reason},
                               {"level", prize.level},
                               {"keep", unpaid == KEEP}});
    store().setData(place, owed);
}

bool Ledger::pay(std::string_view id, bool updateInterface) {
    const auto prize = getOwed(id);
    if (!prize) return false;
    forget(id);
    credit(*prize, updateInterface);
    return true;
}

void Ledger::forget(std::string_view id) {
    const auto place = findPlace(id);
    auto owed = store().getData(place);
    owed.remove(id);
    store().setData(place, owed);
}

std::optional<Prize> Ledger::getOwed(std::string_view id) {
    const auto entry = store().getData(findPlace(id))[id];
    if (!entry.isObject()) return {};
    Prize prize{entry["gold"].toInt(), entry["lives"].toInt(), {}, entry["reason"].toText(), entry["level"].toInt()};
    for (const auto& [item, amount] : entry["items"].object()) prize.items[item] = amount.toInt();
    return prize;
}

std::vector<std::string> Ledger::getOwedIds(std::string_view prefix) {
    std::vector<std::string> ids;
    for (const auto& place : listPlaces()) {
        for (const auto owed = store().getData(place); const auto& [id, entry] : owed.object()) {
            if (id.starts_with(prefix)) ids.push_back(id);
        }
    }
    return ids;
}

void Ledger::payLeftovers() {
    for (const auto& id : getOwedIds("")) {
        if (!store().getData(findPlace(id))[id]["keep"].toBool()) pay(id);
    }
}

void Ledger::whenSaved(const Callback& callback) { store().whenSaved(callback); }

#include "meta/account/SavedDataUpdate.h"

#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "base/player/ParkedAccounts.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "meta/account/LocalData.h"
#include "runtime/core/Text.h"

namespace {

constexpr std::string_view ACCOUNTS_DEBTS = "runemeadow_owed_", HOLDINGS = "runemeadow_holdings_", QUEST_CLAIM = "runemeadow_claim_quest:";
constexpr auto DEBTS = "runemeadow_owed", REWARDS = "runemeadow_rewards_waiting";

SharedObjectPersist& store() { return SharedObjectPersist::getInstance(); }

// Reads the account's saved data: from the store when it is the current player, else from its parked data.
Value get(const std::string& account, std::string_view key) {
    return Ledger::isForCurrentPlayer(account) ? store().getData(key) : store().getData(ParkedAccounts::KEY + account)[key];
}

void set(const std::string& account, std::string_view key, const Value& value) {
    if (Ledger::isForCurrentPlayer(account)) return store().setData(key, value);
    auto parked = store().getData(ParkedAccounts::KEY + account);
    parked.set(key, value);
    store().setData(ParkedAccounts::KEY + account, parked);
}

// Prizes had their account in the key, or beside them.
void movePrizes() {
    const auto taken = store().takeOut([](std::string_view key) { return key.starts_with(ACCOUNTS_DEBTS); });
    for (const auto& [key, debts] : taken.object()) {
        const auto account = key.substr(ACCOUNTS_DEBTS.size());
        auto all = get(account, DEBTS);
        for (const auto& [id, prize] : debts.object()) all.set(id, prize);
        set(account, DEBTS, all);
    }

    auto rewards = store().getData(REWARDS).list();
    const auto others =
        std::ranges::stable_partition(rewards, [](const Value& reward) { return Ledger::isForCurrentPlayer(reward["account"]); });
    if (others.empty()) return;
    for (const auto& reward : others) {
        auto all = get(reward["account"].toText(), REWARDS);
        all.add(reward);
        set(reward["account"].toText(), REWARDS, all);
    }
    rewards.erase(others.begin(), others.end());
    store().setData(REWARDS, rewards);
}

// "quest:7" was a guest's, "quest:u1:7" that of an account. What a guest had collected has long since been told to the account.
void moveQuestClaims() {
    if (Ledger::getAccount().empty()) return;
    const auto taken = store().takeOut([](std::string_view key) { return key.starts_with(QUEST_CLAIM); });
    for (const auto& [key, _] : taken.object()) {
        const auto name = key.substr(QUEST_CLAIM.size());
        const auto colon = name.find(':');
        if (colon != name.npos) set(name.substr(0, colon), Text::join(QUEST_CLAIM, name.substr(colon + 1)), true);
    }
}

// What an account had when it left the device with changes that the server hadn't heard.
void moveHoldings() {
    const auto taken = store().takeOut([](std::string_view key) { return key.starts_with(HOLDINGS); });
    for (const auto& [key, holdings] : taken.object()) {
        const auto account = key.substr(HOLDINGS.size());
        const auto& user = holdings["user"];
        set(account, States::USER_DATA_COINS, user["coins"]);
        set(account, States::USER_DATA_HEARTS, user["hearts"]);
        set(account, States::USER_DATA_HEARTS_SINCE, Date{user["hearts_date"]["timeStamp"].toNumber()});
        set(account, States::USER_DATA_DAILY, user["daily"]);
        for (const auto& item : holdings["inventory"].list())
            set(account, Text::join(States::INVENTORY_ITEM_QUANTITY, item["itemId"].toText()), item["quantity"]);
    }
}

// {coins, items: {id: quantity}}: what an account had when the server went away. The difference becomes rows of the queue.
void queueOfflineLedger() {
    constexpr auto KEY = "runemeadow_offline_ledger";
    const auto before = store().getData(KEY);
    if (!before.isObject()) return;
    store().removeData(KEY);
    auto& server = GameRequestController::getInstance();
    if (const int gold = States::getData(States::USER_DATA_COINS).toInt() - before["coins"].toInt(); gold != 0) server.saveCoins(gold);
    for (const auto items = LocalData::inventory(); const auto& item : items.list()) {
        const auto id = item["itemId"].toText();
        const int more = item["quantity"].toInt() - before["items"][id].toInt();
        const bool isNew = !before["items"].has(id);
        if (more != 0 || isNew) server.updateInventoryItem(id, more, isNew);
    }
}

}

void SavedDataUpdate::run() {
    constexpr auto VERSION = "runemeadow_store_version";
    if (!store().getData(VERSION).isNull()) return;
    store().setData(VERSION, 1);
    queueOfflineLedger();
    movePrizes();
    moveQuestClaims();
    moveHoldings();
}

/*
 * Keeps a snapshot of the player's coins and items from the moment the server went away, and later
 * reports the differences from it. open() stores the snapshot and settle() compares it with what
 * the device has then, removes it and waits for the queue. Both read the holdings in the same way,
 * so the two sides match item by item.
 */
#include "meta/account/OfflineLedger.h"

#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "meta/account/LocalData.h"

namespace {

constexpr auto OPENING = "runemeadow_offline_ledger";  // {coins, items: {id: quantity}}
constexpr auto REASON = "offline";                     // in the server's log of gold

Value holdings() {
    Value::Object items;
    for (const auto inventory = LocalData::inventory(); const auto& item : inventory.list())
        items[item["itemId"].toText()] = item["quantity"];
    return Value::Object{{"coins", States::getData(States::USER_DATA_COINS)}, {"items", items}};
}

void report(const Value& before, const Value& now) {
    auto& server = GameRequestController::getInstance();
    // The change is sent, not the total: 500 coins before and 380 now give -120.
    if (const int gold = now["coins"].toInt() - before["coins"].toInt(); gold != 0) {
        server.saveCoins(gold);
        server.saveGoldLog(States::getData(States::USER_DATA_MAX_LEVEL), gold, now["coins"].toInt(), REASON);
    }
    for (const auto& [id, quantity] : now["items"].object()) {
        const int more = quantity.toInt() - before["items"][id].toInt();
        // An item missing from the snapshot is sent even when its quantity is 0, so that the
        // server gets an entry for it.
        const bool isNew = !before["items"].has(id);
        if (more != 0 || isNew) server.updateInventoryItem(id, more, isNew);
    }
}

}

void OfflineLedger::open() {
    // An existing snapshot stays as it is. Replacing it at a second start without the server would
    // lose the changes made since the first.
    if (!States::getData(States::USER_DATA_ID).isNull() && States::getData(OPENING).isNull()) States::setData(OPENING, holdings());
}

void OfflineLedger::settle(const Callback& callback) {
    auto& queue = SyncController::getInstance();
    queue.flushData();
    if (const auto opening = States::getData(OPENING); opening.isObject()) {
        report(opening, holdings());
        // Once reported, the snapshot must go: a later settle() would send the same differences
        // again, and open() wouldn't take a new one.
        SharedObjectPersist::getInstance().removeData(OPENING);
    }
    queue.whenIdle(callback);
}

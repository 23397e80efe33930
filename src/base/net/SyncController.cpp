#include "base/net/SyncController.h"

#include <algorithm>
#include <map>

#include "base/config/Configuration.h"
#include "base/net/AmfRequest.h"
#include "base/net/ApiRequest.h"
#include "engine/device/DeviceNetController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Secrets.h"
#include "runtime/value/Amf.h"

namespace {

constexpr auto NEW_ROWS = "runemeadow_sync_new_rows";  // in the key-value store, on their way to the table

constexpr double DISK_RETRY = 5000;  // milliseconds
constexpr int MOST_FAULTS = 3;       // on one change, before others pass it

// For these services a refusal is a valid answer, which the caller handles: no retry.
constexpr std::string_view QUESTIONS[] = {"Store/redeem_gift", "Store/save_gift"};

// A reply with one of these fields confirms a change, as `success` does: the first is for records and events, the others for quests.
constexpr std::string_view OUTCOMES[] = {"saved", "progress", "collected"};

// A server in trouble may answer with anything: a change counts as made only if the reply says so.
bool isConfirmed(const SyncController::Answer& answer) {
    if (std::ranges::count(QUESTIONS, answer.service) > 0) return true;
    const auto& reply = answer.reply;
    const bool hasOutcome = std::ranges::any_of(OUTCOMES, [&](std::string_view name) { return reply.has(name); });
    return reply["success"].toText(hasOutcome ? "true" : "") == "true" && !reply.has("error");
}

SharedObjectPersist& persist() { return SharedObjectPersist::getInstance(); }

// The disk may be full; the game goes on.
bool tryTo(const std::function<void()>& write) {
    try {
        write();
        return true;
    } catch (const Database::Error& error) {
        trace("[SyncController] ", error.what());
        return false;
    }
}

}

void SyncController::init(DatabaseManager& records) {
    database = &records;
    data = nullptr;
    entries.clear();
    readTable();
    for (const auto saved = persist().getData(NEW_ROWS); const auto& columns : saved.list()) {
        auto row = SyncData::Row::fromValue(columns);
        if (find(row.key) == entries.end()) entries.push_back({std::move(row)});
    }
    DeviceNetController::getInstance().onReconnect.add({this, &SyncController::flushData});
    flushData();
}

// The table's rows are older than all others. False while the disk refuses.
bool SyncController::readTable() {
    if (data || !database) return data != nullptr;
    return tryTo([&] {
        auto table = std::make_unique<SyncData>(*database);
        std::list<Entry> older;
        for (auto& row : table->retrieve()) {
            if (const auto twin = find(row.key); twin != entries.end()) entries.erase(twin);
            older.push_back({std::move(row), true});
        }
        entries.splice(entries.begin(), older);
        data = std::move(table);
    });
}

void SyncController::open(const std::string& account, const Value& accessToken) {
    if (account != openAccount) close();
    openAccount = account;
    token = accessToken;
    flushData();
}

// Ends the running requests, too: a later attempt could reach the server under another account.
void SyncController::close() {
    if (std::exchange(openAccount, {}).empty()) return;
    for (auto* const lane : {&changes, &reports}) {
        if (const auto request = std::exchange(lane->request, {})) request->end();
        dismissCallers(*lane, RequestError("signed out", "", "", {}));
    }
}

void SyncController::send(const Call& call, const OnReply& then, const OnError& otherwise) {
    auto& entry = add(call, Secrets::makeId());
    entry.parameters = Amf::read(Amf::write(call.parameters));  // a copy: the caller may change the original
    entry.then = then;
    entry.otherwise = otherwise;
    (call.isChange ? changes : reports).isWanted = true;
}

void SyncController::store(const Call& call, const std::string& key) {
    if (find(key) != entries.end()) return;  // it was sent from this queue
    trace("[SyncController] storing data: ", call.service);
    add(call, key);
}

SyncController::Entry& SyncController::add(const Call& call, const std::string& key) {
    const SyncData::Row row{key, call.account, call.isChange, call.service, SyncData::seal(call.parameters)};
    auto rows = persist().getData(NEW_ROWS);
    rows.add(row.toValue());
    persist().setData(NEW_ROWS, rows);
    goOnWhenSaved();
    changeCount += call.isChange;
    return entries.emplace_back(Entry{row});
}

void SyncController::flushData() {
    if (!entries.empty()) trace("[SyncController] flushing stored data");
    changes.isWanted = true;
    reports.isWanted = true;
    goOnWhenSaved();
}

void SyncController::goOnWhenSaved() {
    if (!std::exchange(isWaitingForDisk, true)) persist().whenSaved({this, &SyncController::onSaved});
}

// Answered rows leave the table only now, when the effects of their answers are saved. If the game is killed before the store's next write,
// a new row is in both places: its key shows that it is the same.
void SyncController::onSaved() {
    isWaitingForDisk = false;
    const bool isRead = readTable();
    std::vector<SyncData::Row> added;
    for (const auto& entry : entries) {
        if (!entry.isInTable) added.push_back(entry.row);
    }
    if (!isRead || !tryTo([&] { data->update(added, removed); })) {
        if (database && !nextTry.isWaiting()) nextTry = timeout(DISK_RETRY, {this, &SyncController::goOnWhenSaved});
        return;
    }
    removed.clear();
    for (auto& entry : entries) entry.isInTable = true;
    if (!persist().getData(NEW_ROWS).isNull()) persist().removeData(NEW_ROWS);
    run(changes);
    run(reports);
}

void SyncController::run(Lane& lane) {
    if (!lane.request && std::exchange(lane.isWanted, false)) sendNext(lane);
}

void SyncController::sendNext(Lane& lane) {
    const auto gateway = Configuration::api().gateway();
    const bool isOnline = Http::hasHost(gateway) && DeviceNetController::getInstance().hasInternet();
    const auto next = findNext(lane);
    if (!isOnline || next == entries.end()) {
        dismissCallers(lane, RequestError("offline", gateway, "", {}));
        if (isOnline && lane.isForChanges && !openAccount.empty()) onSettled.call();
        return;
    }
    if (!next->isInTable) {
        lane.isWanted = true;
        return;
    }

    auto parameters = std::exchange(next->parameters, {});
    if (!parameters) parameters = SyncData::parametersOf(next->row);
    if (!parameters) {
        trace("[SyncController] ", next->row.service, " can't be read any more");
        remove(next);
        return sendNext(lane);
    }
    for (auto holder : {*parameters, (*parameters)["data"]}) {
        if (holder.has("access_token") && !token.isNull()) holder.set("access_token", token);
    }

    const auto key = next->row.key;
    const auto service = next->row.service;
    if (!lane.isForChanges) timeout(GatewayRequest::TIMEOUT, {this, [=, this] { putLast(key); }});
    const OnReply then(this, [=, this, &lane](const Value& reply) { onReply(lane, {key, service, *parameters, reply}); });
    const OnError otherwise(this, [=, this, &lane](const RequestError& error) { onFailure(lane, key, error); });
    if (service.find('.') != service.npos) {
        lane.request = make<ApiRequest>(gateway, service, *parameters, then, ApiRequest::ATTEMPTS, otherwise, key);
    } else {
        lane.request = make<AmfRequest>(gateway, service, *parameters, then, AmfRequest::ATTEMPTS, otherwise, key);
    }
}

// The oldest row. If the server keeps failing on a change, those of other subjects go first. Those of the same subject wait: an item's
// first stock has to come before its changes, and gold before it is spent. A friend's life waits for the player's record, too: a player has
// five lives at most, so it would be lost if it came before one that was spent.
std::list<SyncController::Entry>::iterator SyncController::findNext(const Lane& lane) {
    auto next = entries.end();
    int fewestRounds = 0;
    std::map<std::string_view, int> rounds;  // of faults, by subject: "Inventory"
    for (auto entry = entries.begin(); entry != entries.end(); entry++) {
        const auto& row = entry->row;
        if (row.isChange != lane.isForChanges || (!row.account.empty() && row.account != openAccount)) continue;
        const auto subject = std::string_view(row.service).substr(0, row.service.find('/'));
        auto& own = rounds[subject];
        own = std::max(own, entry->faults / MOST_FAULTS);
        if (subject == "Facebook") own = std::max(own, rounds["object"]);
        if (own == 0) return entry;
        if (next != entries.end() && own >= fewestRounds) continue;
        next = entry;
        fewestRounds = own;
    }
    return next;
}

void SyncController::onReply(Lane& lane, const Answer& answer) {
    const auto entry = find(answer.key);
    const auto then = std::exchange(entry->then, {});
    entry->otherwise = {};
    if (lane.isForChanges && !isConfirmed(answer)) {
        RequestError refusal("refused", Configuration::api().gateway(), answer.service, answer.parameters);
        refusal.isFault = true;
        onFailure(lane, answer.key, refusal);
        return then(answer.reply);
    }
    remove(entry);
    lane.request = nullptr;
    if (lane.isForChanges || answer.reply["success"] == "true") lane.isWanted = true;
    if (lane.isForChanges) {
        changeCount++;
        // The server takes changes again: older ones are next.
        for (auto& other : entries) other.faults = std::min(other.faults, MOST_FAULTS - 1);
    }
    onAnswer.call(answer);
    then(answer.reply);
}

// A report goes to the end of the queue. A change keeps its place, but after MOST_FAULTS faults others are tried first.
void SyncController::onFailure(Lane& lane, const std::string& key, const RequestError& error) {
    lane.request = nullptr;
    if (!lane.isForChanges) {
        putLast(key);
    } else if (error.isFault && ++find(key)->faults % MOST_FAULTS == 0) {
        lane.isWanted = true;
    }
    dismissCallers(lane, error);
    run(lane);
}

// Moves a report that may never be answered behind the others. The table must know, too: the game may end before the last attempt does.
void SyncController::putLast(const std::string& key) {
    const auto entry = find(key);
    if (entry == entries.end() || std::next(entry) == entries.end()) return;
    removed.push_back(key);
    entry->isInTable = false;
    entries.splice(entries.end(), entries, entry);
    goOnWhenSaved();
}

// Tells all waiting callers; their calls stay in the queue.
void SyncController::dismissCallers(const Lane& lane, const RequestError& error) {
    std::vector<OnError> callers;
    for (auto& entry : entries) {
        if (entry.row.isChange != lane.isForChanges) continue;
        entry.then = {};
        if (entry.otherwise) callers.push_back(std::exchange(entry.otherwise, {}));
    }
    for (const auto& caller : callers) caller(error);
}

std::list<SyncController::Entry>::iterator SyncController::find(const std::string& key) {
    return std::ranges::find_if(entries, [&](const Entry& entry) { return entry.row.key == key; });
}

void SyncController::remove(std::list<Entry>::iterator entry) {
    removed.push_back(entry->row.key);
    entries.erase(entry);
    goOnWhenSaved();
}

bool SyncController::hasChanges(std::string_view account) const {
    if (database && !data) return true;  // unknown until the table is read
    return std::ranges::any_of(entries, [&](const Entry& entry) { return entry.row.isChange && entry.row.account == account; });
}

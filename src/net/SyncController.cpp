/*
 * Sends stored calls one at a time. flushData() loads the rows into a queue, sendNext() sends the
 * first, and onReply() or onFailure() continues or ends the round. While isSending is set no
 * second round starts. Before init() there is no data, and both storing and flushing do nothing.
 */
#include "net/SyncController.h"

#include "config/Configuration.h"
#include "engine/device/DeviceNetController.h"
#include "net/AmfRequest.h"
#include "runtime/core/Log.h"

namespace {

// Its row is still there when it gives up.
struct StoredRequest : AmfRequest {
    using AmfRequest::AmfRequest;
    void onGivenUp() override {}
};

}

void SyncController::init(DatabaseManager& database) {
    data = std::make_unique<SyncData>(database);
    DeviceNetController::getInstance().onReconnect.add({this, &SyncController::flushData});
    flushData();
}

void SyncController::store(const std::string& service, const Value& parameters) {
    trace("[SyncController] storing data: ", service);
    try {
        if (data) data->store(service, parameters);
    } catch (const Database::Error& error) {
        trace("[SyncController] ", service, " is lost: ", error.what());  // the disk is full; the game goes on
    }
}

void SyncController::flushData() {
    if (!data || !Http::hasHost(Configuration::api().gateway())) return;
    if (isSending) {
        // The running round has its own copy of the rows, so stop() starts another one that also
        // finds those stored meanwhile.
        isWantedAgain = true;
        return;
    }
    const auto all = data->retrieve();
    if (all.empty()) return;
    trace("[SyncController] flushing stored data");
    rows.assign(all.begin(), all.end());
    sendNext();
}

void SyncController::sendNext() {
    while (!rows.empty()) {
        const auto row = rows.front();
        rows.pop_front();
        if (const auto parameters = SyncData::parametersOf(row)) {
            isSending = true;
            make<StoredRequest>(Configuration::api().gateway(), row.service, *parameters,
                                OnReply(this, [this, id = row.id](const Value& reply) { onReply(id, reply); }), AmfRequest::ATTEMPTS,
                                OnError(this, [this, id = row.id] { onFailure(id); }));
            return;
        }
        trace("[SyncController] ", row.service, " can't be read any more");
        // Otherwise the unreadable row would come back in every round; the loop goes on with the
        // next.
        data->remove(row.id);
    }
    stop();
}

// Only now does the row go: whoever ends the game earlier finds it again.
void SyncController::onReply(int id, const Value& reply) {
    data->remove(id);
    reply["success"] == "true" ? sendNext() : stop();
}

void SyncController::onFailure(int id) {
    // A call that keeps failing must not hold up the others in the next round.
    data->moveToEnd(id);
    stop();
}

void SyncController::stop() {
    isSending = false;
    // The flag is cleared before flushing, so one wish gives one more round and not an endless
    // chain.
    if (std::exchange(isWantedAgain, false)) flushData();
}

#include "base/net/SyncController.h"

#include "base/config/Configuration.h"
#include "base/net/AmfRequest.h"
#include "engine/device/DeviceNetController.h"
#include "runtime/core/Log.h"
#include "runtime/time/Calls.h"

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
    keep(service, parameters);
}

std::optional<int> SyncController::keep(const std::string& service, const Value& parameters) {
    try {
        if (data) return data->store(service, parameters);
    } catch (const Database::Error& error) {
        trace("[SyncController] ", service, " can't be kept: ", error.what());  // the disk is full; the game goes on
    }
    return {};
}

void SyncController::send(const std::string& service, const Value& parameters, const OnReply& callback) {
    const auto gateway = Configuration::api().gateway();
    const auto row = Http::hasHost(gateway) ? keep(service, parameters) : std::nullopt;
    if (!row) {
        make<AmfRequest>(gateway, service, parameters, callback);
        return;
    }
    underWay.insert(*row);
    const auto onAnswer = [this, row, callback](const Value& reply) {
        underWay.erase(*row);
        data->remove(*row);
        callback(reply);
    };
    make<StoredRequest>(gateway, service, parameters, OnReply(this, onAnswer), AmfRequest::ATTEMPTS,
                        OnError(this, [this, row] { underWay.erase(*row); }));
}

void SyncController::whenIdle(const Callback& callback) {
    if (!isSending && underWay.empty()) return callback();
    timeout(50, {this, [this, callback] { whenIdle(callback); }});
}

void SyncController::flushData() {
    if (!data || !Http::hasHost(Configuration::api().gateway())) return;
    if (isSending) {
        isWantedAgain = true;
        return;
    }
    auto all = data->retrieve();
    std::erase_if(all, [&](auto& row) { return underWay.contains(row.id); });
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
    data->moveToEnd(id);
    stop();
}

void SyncController::stop() {
    isSending = false;
    if (std::exchange(isWantedAgain, false)) flushData();
}

#pragma once
#include <deque>
#include <memory>

#include "net/SyncData.h"

// Keeps remoting calls that didn't reach the server, and sends them again, oldest first: at the start, and whenever the network is back.
class SyncController : public Owner {
public:
    static SyncController& getInstance() { return single<SyncController>(); }

    void init(DatabaseManager& database);

    void store(const std::string& service, const Value& parameters);

    // Sends what waits, one call after the other, up to the first that the server doesn't confirm.
    void flushData();

private:
    void sendNext();
    void onReply(int id, const Value& reply);
    void onFailure(int id);
    void stop();

    std::unique_ptr<SyncData> data;
    std::deque<SyncData::Row> rows;  // still to be sent in this round
    bool isSending = false, isWantedAgain = false;
};

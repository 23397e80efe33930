#pragma once
#include <deque>
#include <memory>
#include <set>

#include "base/net/RequestError.h"
#include "base/net/SyncData.h"

// Keeps remoting calls that didn't reach the server, and sends them again, oldest first: at the start, and whenever the network is back.
class SyncController : public Owner {
public:
    static SyncController& getInstance() { return single<SyncController>(); }

    void init(DatabaseManager& database);

    void store(const std::string& service, const Value& parameters);
    // Sends a call that must not be lost. It is stored until its reply is there, for the game may end before it gives up.
    void send(const std::string& service, const Value& parameters, const OnReply& callback);

    // Sends what waits, one call after the other, up to the first that the server doesn't confirm.
    void flushData();
    // As soon as none of these calls is on its way: perhaps at once.
    void whenIdle(const Callback& callback);

private:
    std::optional<int> keep(const std::string& service, const Value& parameters);
    void sendNext();
    void onReply(int id, const Value& reply);
    void onFailure(int id);
    void stop();

    std::unique_ptr<SyncData> data;
    std::deque<SyncData::Row> rows;  // still to be sent in this round
    std::set<int> underWay;          // rows of send(), which no round may take
    bool isSending = false, isWantedAgain = false;
};

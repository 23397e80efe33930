#pragma once
#include <functional>
#include <set>

#include "runtime/net/Http.h"

// What a server in tests makes of a request. An error breaks the connection after whatever body there is; an endless delay is silence.
struct ServerReply : Http::Reply {
    double delay = 0;  // milliseconds of run time

    static ServerReply of(std::string body, double delay = 0) { return {{"", 200, std::move(body)}, delay}; }
};
using ServerRule = std::function<ServerReply(const Http::Request&)>;

using Http::queryOf;

// Stands in for the network: answers by run time, so that stepped time and time-outs agree.
class StandInNetwork : public Http::Carrier, public Owner {
public:
    explicit StandInNetwork(ServerRule rule) : rule(std::move(rule)) {}
    void send(int id, const Http::Request& request) override;

private:
    const ServerRule rule;
};

// The same on a port of this machine, for the real client in real time. It is served by the steps, not by a thread.
class LoopbackServer : public Owner {
public:
    explicit LoopbackServer(ServerRule rule);
    ~LoopbackServer() override;
    void build();

    std::string address() const;  // "http://127.0.0.1:12345"

private:
    struct Guest;
    void serve();
    void answer(const Ref<Guest>& guest, const ServerReply& reply);

    const ServerRule rule;
    const int entrance;
    std::set<Ref<Guest>> guests;
};

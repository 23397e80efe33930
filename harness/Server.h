#pragma once
#include <atomic>
#include <functional>

#include "harness/HttpPort.h"

using ServerRule = std::function<ServerReply(const Http::Request&)>;

using Http::queryOf;

// Stands in for the network: answers by run time, so that stepped time and time-outs agree.
class StandInNetwork : public Http::Carrier, public Owner {
public:
    explicit StandInNetwork(ServerRule rule) : rule(std::move(rule)) {}
    void send(int id, const Http::Request& request) override;

private:
    const ServerRule rule;
    CookieJar cookies;
};

// The same on a port of this machine, for the real client in real time. The rule is asked by the steps, not by a thread.
class LoopbackServer : public Owner {
public:
    explicit LoopbackServer(ServerRule rule);
    ~LoopbackServer() override { isClosing = true; }

    std::string address() const { return port.address(); }

private:
    ServerReply waitForSteps(const Http::Request& request);

    const ServerRule rule;
    std::atomic<bool> isClosing = false;
    const HttpPort port;
};

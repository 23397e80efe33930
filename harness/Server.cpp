/*
 * Gives a rule's replies to the game by run time, either straight to the Http client or through a
 * port whose caller waits until the steps have run the rule.
 */
#include "harness/Server.h"

#include <cmath>
#include <future>

#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

void StandInNetwork::send(int id, const Http::Request& request) {
    const auto reply = cookies.ask(request, rule);
    // An endless delay sets no timer, so the request stays open.
    if (std::isfinite(reply.delay)) timeout(reply.delay, {this, [id, reply] { Http::answer(id, reply); }});
}

LoopbackServer::LoopbackServer(ServerRule rule) : rule(std::move(rule)), port(0, std::bind_front(&LoopbackServer::waitForSteps, this)) {}

ServerReply LoopbackServer::waitForSteps(const Http::Request& request) {
    const auto answer = std::make_shared<std::promise<ServerReply>>();
    auto awaited = answer->get_future();
    Steps::post([this, self = weak_from_this(), request, answer] {
        if (self.expired()) return;
        const auto reply = rule(request);
        if (std::isfinite(reply.delay)) timeout(reply.delay, {make<Owner>(), [answer, reply] { answer->set_value(reply); }});
    });
    // Looks at isClosing every 20 ms, for a reply with an endless delay never fills the promise.
    while (awaited.wait_for(std::chrono::milliseconds(20)) != std::future_status::ready) {
        if (isClosing) return {{"closed"}};
    }
    return awaited.get();
}

/*
 * Builds a server on a folder of its own, puts it in the place of the network and answers the game
 * for it. A request from the game comes through the rule to answer(), which applies the faults
 * around replyTo(); that one asks the local server or puts in a set reply. Tests reach the same
 * state past the faults through account(), seed() and call(). On all these ways the server's time
 * is the stepped date plus faults.clock.
 */
#include "harness/TestServer.h"

#include <pthread.h>

#include <cmath>

#include "engine/device/Settings.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"
#include "standin/BillingStandIn.h"
#include "standin/SocialNetworkStandIn.h"
#include "standin/server/Sessions.h"

namespace {

// Seconds since 1970. A daily prize that was taken then counts as taken at the first login.
constexpr double FAR_FUTURE = 7'258'118'400;

std::filesystem::path newFolder() {
    // mkdtemp writes the final name over the six X, so it needs a string that it may change.
    std::string name = std::filesystem::temp_directory_path() / "runemeadow-server-XXXXXX";
    return mkdtemp(name.data());
}

// No connection to a database may be carried into another process: each opens its own when it needs one.
struct OpenStates : std::set<ServerState*> {
    // The first handler runs in the parent just before a fork, so the child inherits no open
    // state.
    OpenStates() { pthread_atfork(closeAll, nullptr, nullptr); }
    static void closeAll() {
        for (auto* state : single<OpenStates>()) state->close();
    }
};

}

TestServer::TestServer() : folder(newFolder()), server(folder) {
    if (Files::package.empty()) Files::package = "build/package";
    // This empty list keeps the made-up people out until addMadeUpPeople() erases it.
    server.state.content.files["people"] = Value::List();
    single<OpenStates>().insert(&server.state);
}

TestServer::~TestServer() {
    // Leaves the set first, or a later fork would close a state that is gone. The state is closed
    // before its folder is removed.
    single<OpenStates>().erase(&server.state);
    server.state.close();
    std::filesystem::remove_all(folder);
}

void TestServer::connect(const std::string& name) {
    Device::network = true;
    Settings::apiHost = "localhost";
    Settings::assetHost = "localhost";
    Settings::socialPictureHost = "localhost";
    Http::carrier = make<StandInNetwork>(rule());
    SocialNetwork::client = make<SocialNetworkStandIn>(Person{name});
    Billing::client = make<BillingStandIn>();
    Settings::billingPublicKey = "stand-in";
}

Date TestServer::now() const { return {Steps::date().milliseconds + faults.clock}; }

ServerState& TestServer::state() {
    // Set again at each access, so that what a test does happens at the game's present date.
    server.state.now = now();
    return server.state;
}

void TestServer::addMadeUpPeople() { server.state.content.files.erase("people"); }

Account TestServer::account(const std::string& name) { return state().openAccount({name}); }

Account TestServer::seed(const std::string& name, const Seed& seed) {
    const auto player = account(name);
    state().transaction([&] {
        player.reachLevel(seed.level);
        // For level 4 this saves levels 1, 2 and 3; for level 1 it saves none.
        for (int level = 1; level < seed.level; level++) player.saveLevel(level, 2, seed.points);
        player.set("coins", seed.gold);
        // The account may have lives and items already, so only the difference is added: from 5
        // lives to 2 it is -3.
        player.addLives(seed.lives - player.lives().count);
        for (const auto& [item, count] : seed.items) player.addItem(item, count - player.itemCount(item));
        if (!seed.hasDailyPrizes) player.set("daily", Value::Object{{"days", 1}, {"last", FAR_FUTURE}});
        if (seed.wasConnected) player.set("has_facebook_connect", true);
    });
    return player;
}

Value TestServer::call(const std::string& name, const std::string& service, Value parameters, const std::string& key) {
    Http::Request request{"http://localhost/gateway", Amf::writePacket({service, "/1", Value::List(1, parameters)})};
    request.headers = {"Content-Type: application/x-amf", "Idempotency-Key: " + key};
    if (!name.empty()) request.headers.push_back("Cookie: " + Sessions::open(state(), account(name)));
    const auto reply = server.answer(request, now());
    if (!reply.error.empty()) return Value::Object{{"error", reply.body}, {"code", reply.status}};
    return Amf::readPacket({reply.body.begin(), reply.body.end()}).at(0).body;
}

std::vector<Value> TestServer::callsOf(std::string_view service) const {
    std::vector<Value> found;
    for (const auto& call : calls) {
        if (call.service == service) found.push_back(call.parameters);
    }
    return found;
}

ServerReply TestServer::answer(const Http::Request& request) {
    // Comes before the call is noted. A silent call does stand in `calls`, though the server never
    // sees it.
    if (faults.isGone) return {{"connection refused"}};
    const bool isCall = GatewayCall::isFor(request);
    const auto call = isCall ? GatewayCall::read(request) : GatewayCall();
    if (isCall) calls.push_back(call);
    if (faults.isSilent || faults.silent.contains(call.service)) return ServerReply::of("", INFINITY);

    auto reply = faults.wrongBody.empty() ? replyTo(call, request) : ServerReply::of(faults.wrongBody);
    // Unless a set reply stood in, the server has acted by now, so a client that asks again
    // repeats something already done. With 2, two calls lose their replies and the third gets its
    // own.
    if (isCall && faults.answersToLose > 0) {
        faults.answersToLose--;
        reply = {{"connection reset"}};
    }
    // Both are milliseconds and add up: 200 for all and 300 for this service make 500. If either
    // is endless, the reply is held back although the call was carried out.
    reply.delay = faults.delay + faults.delays[call.service];
    return reply;
}

ServerReply TestServer::replyTo(const GatewayCall& call, const Http::Request& request) {
    // A reply set for the service itself keeps the server from being asked.
    if (faults.replies.contains(call.service)) return ServerReply::of(call.encode(faults.replies[call.service]));
    auto reply = server.answer(request, now());
    // Only a plain object/find that went well is taken apart, to change some of its parts.
    if (call.service != "object/find" || call.isRemoting || !reply.error.empty() || faults.replies.empty()) return reply;
    auto found = Json::read(reply.body);
    for (const auto& [part, wrong] : faults.replies) {
        // Parts that the reply lacks are not added, so entries meant for other services do no harm
        // here.
        if (found.has(part)) found.set(part, wrong);
    }
    reply.body = Json::write(found);
    return reply;
}

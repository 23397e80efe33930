/*
 * Takes a request to its reply: paths other than the gateway's go to the public files, while a
 * gateway call is parsed, matched to a service and run in a transaction. A damaged call gets a
 * 400, a refusal is mostly told inside a normal reply, and any other exception closes the database
 * and gives a 503. Calls with a key leave their answer in the database, and a repeat gets that
 * answer without running the service again.
 */
#include "standin/server/LocalServer.h"

#include "runtime/core/Log.h"
#include "runtime/value/Json.h"
#include "standin/server/CountedServices.h"
#include "standin/server/GatewayCall.h"
#include "standin/server/PublicFiles.h"
#include "standin/server/Sessions.h"
#include "standin/server/Subject.h"

namespace {

// The first match wins. A null result is no error yet: serve() still checks whether the call is
// one that is only counted.
Subject::Service findService(std::string_view name) {
    for (const auto* subject : Subject::all()) {
        for (const auto& [known, service] : subject->services) {
            if (known == name) return service;
        }
    }
    return nullptr;
}

Value confirmed(const Value& reply) {
    Value record = reply.object();
    // An empty reply becomes {"success": "true"}; one that has its own success or error stays as
    // it is.
    if (!record.has("success") && !record.has("error")) record.set("success", "true");
    return record;
}

Value runOnce(Subject::Service service, ServiceCall& call) {
    if (call.key.empty()) return confirmed(service(call));
    // Keys are kept per account, so two players may use the same one. Calls without a caller share
    // the empty account.
    Value::Object row = {{":account", call.caller ? call.caller->socialId : ""}, {":key", call.key}};
    const auto earlier = call.server.first("SELECT answer FROM answers WHERE account = :account AND key = :key", row);
    if (!earlier.isNull()) return Json::read(earlier["answer"].toText());
    const auto reply = confirmed(service(call));
    row[":answer"] = Json::write(reply);
    row[":time"] = call.server.now.milliseconds;
    // Errors are not kept, so the same key can try again. The insert is in the same transaction as
    // the service's changes, so neither is stored without the other.
    if (!reply.has("error")) call.server.run("INSERT INTO answers VALUES (:account, :key, :answer, :time)", row);
    return reply;
}

}

ServerReply LocalServer::answer(const Http::Request& request, Date now) {
    if (request.address.size() + request.body.size() > LONGEST_REQUEST) return ServerReply::failure(413, "the request is too long");
    if (!GatewayCall::isFor(request)) return PublicFiles::answer(pathOf(request), state.content);

    GatewayCall asked;
    try {
        asked = GatewayCall::read(request);
    } catch (const std::runtime_error& error) {
        return ServerReply::failure(400, error.what());
    }
    // Set once before the service runs, so everything in the call reckons with the same moment.
    state.now = now;
    try {
        return serve(asked, headerOf(request, "Cookie"));
    } catch (const std::exception& error) {
        trace("[SERVER] ", asked.service, ": ", error.what());
        state.close();  // opening it again finds out whether it is damaged
        return ServerReply::failure(503, "try again later");
    }
}

ServerReply LocalServer::serve(const GatewayCall& asked, std::string_view cookies) {
    ServiceCall call{.server = state, .parameters = asked.parameters, .key = asked.key};
    // Calls that are only counted keep this reply, as no work is run for them.
    Value reply = confirmed({});
    try {
        const auto service = findService(asked.service);
        if (!service && !isOnlyCounted(asked.service)) throw Refusal("unknown service", Refusal::NOT_FOUND);
        const auto work = [&] {
            call.caller = Sessions::caller(state, cookies, asked.parameters);
            reply = runOnce(service, call);
        };
        if (service) state.transaction(work);
    } catch (const Refusal& refusal) {
        // Only a missing sign-in fails as HTTP. Other refusals, an unknown service among them,
        // arrive with status 200 and their code in the body.
        if (refusal.code == Refusal::NOT_SIGNED_IN) return ServerReply::failure(refusal.code, refusal.what());
        reply = Value::Object{{"error", refusal.what()}, {"code", refusal.code}, {"success", "false"}};
    }
    return {{"", 200, asked.encode(reply)}, 0, call.newCookie, asked.isRemoting ? "application/x-amf" : "application/json"};
}

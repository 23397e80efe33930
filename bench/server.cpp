/*
 * Measures what calls to a local server cost the game's thread, and how long their replies take.
 * get and remoting build the two kinds of request, and ask sends one and steps the game until the
 * reply has come. The body logs in first, then sends each entry of calls repeatedly, and holds
 * only the thread's time against a budget.
 */
#include <unistd.h>

#include "bench/Bench.h"
#include "harness/Folder.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"
#include "standin/LocalCarrier.h"

namespace {

const auto GATEWAY = Text::join("https://", LocalCarrier::HOST, "/gateway");

// Puts everything into the address and leaves the body empty, which is how ask tells it from a
// request made by remoting.
Http::Request get(const char* service, const Value& data) {
    return {Http::withQuery(GATEWAY, Value::Object{{"target_uri", service}, {"data", data}})};
}

Http::Request remoting(const char* service, const char* parameters) {
    return {GATEWAY, Amf::writePacket({service, "/1", Value::List(1, Json::read(parameters))}), {"Content-Type: application/x-amf"}};
}

// Sends a call and waits for its reply. Gives the milliseconds that the game's thread has worked for it.
double ask(Http::Request request) {
    // Static, so that each request with a body gets a key of its own, even when the same entry is
    // sent again. The request is a copy, so the headers of the caller's don't grow.
    static int calls = 0;
    if (!request.body.empty()) request.headers.push_back(Text::join("Idempotency-Key: ", ++calls));
    bool isAnswered = false;
    const auto onReply = [&](const Http::Reply& reply) {
        // A reply counts as refused as soon as the word "error" stands anywhere in its body.
        if (!reply.error.empty() || reply.body.find("error") != reply.body.npos) throw std::runtime_error("refused: " + reply.body);
        isAnswered = true;
    };
    const double begin = Bench::threadMilliseconds();
    Http::send(request, {make<Owner>(), onReply});
    const double sending = Bench::threadMilliseconds() - begin;
    while (true) {
        usleep(100);
        // Taken anew in each round, so only the step that brings the reply is added. With 0.4 ms
        // for sending, some idle steps and 1.1 ms for the last one, the result is 1.5.
        const double step = Bench::threadMilliseconds();
        Steps::advance(1.0 / 60);
        if (isAnswered) return sending + Bench::threadMilliseconds() - step;
    }
}

}

// For a player at the last level, whose records are the longest.
static const Bench server("server", [] {
    const StorageFolder folder;
    Http::carrier = make<LocalCarrier>(folder.path);
    Value::List stages;
    // Gives 1999 records, for levels 1 to 1999; the player stands at level 2000 and has not
    // finished it.
    for (int level = 1; level < 2000; level++) stages.push_back(Value::Object{{"stage", level}, {"stars", 3}, {"points", 15000}});
    ask(get("login.in", Person().token()));

    const struct {
        const char* what;
        Http::Request request;
        double budget;
    } calls[] = {
        {"merge 2000 levels", get("Object.sync", Value::Object{{"max_level", 2000}, {"stages", stages}}), 16},
        {"save gold", remoting("object/save", R"({"data": {"user": {"coins": 10}}})"), 16},
        {"read the profile and 2000 levels", get("object.find", "user,level"), 2},
        {"read the friends", get("object.find", "friend"), 2},
        {"read a ranking", remoting("ranking/get", R"({"object_id": 7})"), 2},
    };
    for (const auto& call : calls) {
        double longest = 0;
        // longest keeps the worst of the runs of this call, and starts from 0 for the next one.
        const double waited = Bench::milliseconds(15, [&] { longest = std::max(longest, ask(call.request)); });
        Bench::report(Text::join(call.what, ": the game's thread"), longest, "ms", call.budget);
        Bench::report("    until the reply", waited, "ms");
    }
    Http::carrier = nullptr;
});

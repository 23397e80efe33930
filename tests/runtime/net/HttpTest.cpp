#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>
#include <limits>

#include "harness/Server.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "standin/server/GatewayCall.h"

namespace {

// Bodies and errors go into one list; the prefix keeps them apart.
struct Asker : Owner {
    std::vector<std::string> heard;

    Http::Call ask(Http::Request request) {
        return Http::send(std::move(request), {this, [this](const Http::Reply& reply) {
                                                   heard.push_back(reply.error.empty() ? reply.body : "error: " + reply.error);
                                               }});
    }
};

// Real time, for real lines: until somebody has heard so many answers, or for ten seconds.
void waitFor(const Asker& asker, size_t answers) {
    using Clock = std::chrono::steady_clock;
    // `std::exchange` yields the time of the last round and stores the new one, so each frame is
    // given exactly the microseconds that have passed. `end` is set once, from the first `last`.
    for (auto last = Clock::now(), end = last + std::chrono::seconds(10); asker.heard.size() < answers && last < end;) {
        usleep(1000);
        const auto now = Clock::now();
        Steps::frame(std::chrono::duration_cast<std::chrono::microseconds>(now - std::exchange(last, now)).count());
    }
}

// As a delay, it makes a reply that doesn't come at all.
constexpr double NEVER = std::numeric_limits<double>::infinity();

}

TEST(Http, WritesParametersBehindTheAddress) {
    // One of each kind: a list repeats its name, null is written as a word, an object as JSON, and
    // text by its UTF-8 bytes, so ü becomes %C3%BC.
    const Value parameters =
        Value::Object{{"a b", "ü&="}, {"list", Value::List{"x", 2}}, {"none", nullptr}, {"object", Value::Object{{"n", 1}}}, {"yes", true}};
    const auto address = Http::withQuery("http://host/gateway", parameters);
    EXPECT_EQ(address, "http://host/gateway?a%20b=%C3%BC%26%3D&list=x&list=2&none=null&object=%7B%22n%22%3A1%7D&yes=true");
    // An address that has a query already goes on with "&", and a long number keeps all its
    // digits.
    EXPECT_EQ(Http::withQuery("http://host/?_=1", Value::Object{{"t", 1500000000123}}), "http://host/?_=1&t=1500000000123");
    // Numbers come back as text.
    EXPECT_EQ(queryOf(address)["list"], (Value::List{"x", "2"}));
    EXPECT_EQ(queryOf(address)["a b"], "ü&=");
}

TEST(Http, TellsOnceByRunTime) {
    // In milliseconds, and captured by reference, so a later change holds for the requests after
    // it. At 0.09 s nothing has come; at 0.14 s the reply is there.
    double delay = 100;
    Http::carrier = make<StandInNetwork>([&](const Http::Request&) { return ServerReply::of("hello", delay); });
    const auto asker = make<Asker>();
    asker->ask({"http://test/"});
    Steps::advance(0.09);
    EXPECT_TRUE(asker->heard.empty());
    Steps::advance(0.05);
    EXPECT_EQ(asker->heard, std::vector<std::string>{"hello"});

    asker->heard.clear();
    delay = 6000;
    asker->ask({.address = "http://test/", .timeout = 5000});
    // Cancelled, so neither its reply nor an error may turn up in the list.
    asker->ask({"http://test/"}).cancel();
    Steps::advance(4.9);
    EXPECT_TRUE(asker->heard.empty());
    // Now at 9.9 s: the timeout came at 5 s and the reply was due at 6 s, yet only the timeout is
    // heard.
    Steps::advance(5);
    EXPECT_EQ(asker->heard, std::vector<std::string>{"error: Request timeout"}) << "what comes later is not told";
}

TEST(Http, GivesUpAtOnceWithoutAHost) {
    const auto asker = make<Asker>();
    for (const char* address : {"", "http://", "http:///gateway", "https://:80/", "gateway", "http://?t=1"}) {
        asker->heard.clear();
        asker->ask({address});
        // Even an error that is known at once waits for the next step, so a caller is not called
        // back from within send().
        EXPECT_TRUE(asker->heard.empty());
        Steps::advance(1.0 / 60);
        EXPECT_EQ(asker->heard, std::vector<std::string>{"error: no host"}) << address;
    }
}

TEST(Http, TalksToRealServers) {
    // Keeps a proxy set in the environment from being asked for the loopback address.
    setenv("no_proxy", "*", 1);
    const auto server = make<LoopbackServer>([](const Http::Request& request) -> ServerReply {
        const auto what = queryOf(request.address)["what"].toText();
        if (what == "slow") return ServerReply::of("at last", 300);
        if (what == "silent") return ServerReply::of("", NEVER);
        if (what == "wrong") return {{"", 500, "oops"}};
        if (what == "cut") return {{"cut", 200, "half"}};
        if (what == "long") return ServerReply::of(std::string(3'000'000, 'x'));
        // Without a known `what` it echoes the body and a header, which shows that both arrived.
        return ServerReply::of(Text::join(std::string(request.body.begin(), request.body.end()), " ", headerOf(request, "X-Test")));
    });
    const auto asker = make<Asker>();
    // "long" comes twice: 3,000,000 bytes fail against a limit of 1,000,000 and pass where the
    // request sets none.
    const struct {
        const char* what;
        Http::Request request;
        std::string heard;
    } cases[] = {
        {"echo", {.address = "", .body = {'h', 'i'}, .headers = {"X-Test: 1", "Content-Type: application/x-amf"}}, "hi 1"},
        {"slow", {}, "at last"},
        {"silent", {.address = "", .timeout = 200}, "error: Request timeout"},
        {"wrong", {}, "error: HTTP status 500"},
        {"cut", {}, "error: transfer closed with 1 bytes remaining to read"},
        {"long", {.address = "", .mostBytes = 1'000'000}, "error: the reply is too long"},
        {"long", {}, std::string(3'000'000, 'x')},
    };
    for (const auto& [what, request, heard] : cases) {
        asker->heard.clear();
        auto asked = request;
        // The table leaves the address empty because the server's own is known only now that it
        // runs.
        asked.address = Http::withQuery(server->address(), Value::Object{{"what", what}});
        asker->ask(asked);
        waitFor(*asker, 1);
        ASSERT_EQ(asker->heard.size(), 1u);
        // Not EXPECT_EQ, which would print millions of letters on a failure.
        EXPECT_TRUE(asker->heard[0] == heard) << asker->heard[0].substr(0, 200);
    }

    asker->heard.clear();
    // At 300 ms each they would take 15 s one after another, longer than waitFor() allows, so they
    // have to overlap.
    for (int i = 0; i < 50; i++) asker->ask({Http::withQuery(server->address(), Value::Object{{"what", "slow"}})});
    waitFor(*asker, 50);
    EXPECT_EQ(asker->heard, std::vector<std::string>(50, "at last"));

    asker->heard.clear();
    // Errors are expected from a port and from two schemes other than HTTP; the file must not be
    // read even if it exists.
    asker->ask({"http://127.0.0.1:1/"});
    asker->ask({"file:///etc/hostname"});
    asker->ask({"ftp://127.0.0.1/"});
    waitFor(*asker, 3);
    for (const auto& heard : asker->heard) EXPECT_TRUE(heard.starts_with("error: ")) << heard;
}

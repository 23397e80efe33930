#include <gtest/gtest.h>
#include <unistd.h>

#include <limits>

#include "base/config/Configuration.h"
#include "base/config/FacebookUtil.h"
#include "base/config/NocacheUtil.h"
#include "base/net/AmfRequest.h"
#include "base/net/ApiRequest.h"
#include "base/net/BasicRequest.h"
#include "base/net/MobileRequestController.h"
#include "base/net/SyncController.h"
#include "engine/device/Settings.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "harness/Folder.h"
#include "harness/TestServer.h"
#include "meta/map/MobileSections.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Secrets.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

namespace {

// As a delay it puts the reply beyond any time a test can advance to, so the request's own timeout
// has to end the wait.
constexpr double NEVER = std::numeric_limits<double>::infinity();

// Puts replies and errors into one list, so a test can see that exactly one outcome came and of
// which kind. Errors carry a prefix, while replies are written as JSON, where a string keeps its
// quotes.
struct Asker : Owner {
    std::vector<std::string> heard;

    OnReply onReply() {
        return {this, [this](const Value& reply) { heard.push_back(Json::write(reply)); }};
    }
    OnError onError() {
        return {this, [this](const RequestError& error) { heard.push_back("error: " + error.message); }};
    }
};

struct Server : testing::Test {
    void SetUp() override {
        Settings::apiHost = "game.test";
        Http::carrier = make<StandInNetwork>(server.rule());
        // The queue member reads the same database, which is how the tests see and clear what a
        // request has stored for later.
        SyncController::getInstance().init(database);
    }

    // Returns before there is an answer: the caller advances the time and then looks at
    // asker->heard and server.calls, both emptied here so that they hold this request's results
    // alone.
    template <class Request>
    void ask(const std::string& service, int retryCount) {
        asker->heard.clear();
        server.calls.clear();
        make<Request>(Configuration::api().gateway(), service, Value(), asker->onReply(), retryCount, asker->onError(), Secrets::makeId());
    }

    // Members are built in this order and destroyed in reverse, so the folder is there before the
    // database and outlasts it, and queue binds to a database that already exists.
    const StorageFolder folder;
    DatabaseManager database;
    SyncData queue{database};
    TestServer server;
    const Ref<Asker> asker = make<Asker>();
};

using Requests = Server;

}

// Crosses four failures with three retry counts and both kinds of request, 24 cases in all.
TEST_F(Requests, TryAgainAndThenGiveUp) {
    struct {
        const char* what;
        std::function<void()> breakServer;
        // The two kinds read a body differently: "null" is valid but empty JSON, while as AMF it
        // is cut short, hence two messages.
        std::string message, remotingMessage;
    } const failures[] = {
        {"gone", [&] { server.faults.isGone = true; }, "connection refused", "connection refused"},
        {"silent", [&] { server.faults.delay = NEVER; }, "Request timeout", "Request timeout"},
        {"null", [&] { server.faults.wrongBody = "null"; }, "Empty response", "[AMF] the data ends too early"},
        {"a page", [&] { server.faults.wrongBody = "<html>Bad gateway</html>"; }, "", ""},
    };
    for (const auto& failure : failures) {
        SCOPED_TRACE(failure.what);
        // Faults add up unless they are reset, and a server that is still gone would hide the next
        // failure.
        server.faults = {};
        failure.breakServer();
        for (const int retryCount : {0, 3, 5}) {
            for (const bool isRemoting : {false, true}) {
                isRemoting ? ask<AmfRequest>("object/save", retryCount) : ask<ApiRequest>("object/find", retryCount);
                // One second before the last attempt runs out: 3 attempts of 5 seconds end at 15,
                // and this stops at 14. The 10 seconds further down carry the request past its
                // end.
                Steps::advance(5.0 * retryCount - 1);
                EXPECT_TRUE(asker->heard.empty() || server.faults.delay == 0) << "each attempt has 5 seconds";
                Steps::advance(10);
                ASSERT_EQ(asker->heard.size(), 1u);
                const auto& message = isRemoting ? failure.remotingMessage : failure.message;
                // Compares the beginning only, because the page's message is left open in the
                // table: there any error will do.
                EXPECT_TRUE(asker->heard[0].starts_with("error: " + message)) << asker->heard[0];
                // The count is the total of attempts, not of extra ones, and 0 still means one: 0,
                // 3 and 5 give 1, 3 and 5 calls. A server that is gone records none.
                EXPECT_EQ(server.calls.size(), server.faults.isGone ? 0 : size_t(std::max(retryCount, 1)));
                EXPECT_EQ(queue.retrieve().size(), isRemoting ? 1u : 0u) << "remoting calls wait for the server";
                // Takes the stored rows out again, or the next remoting case would count more than
                // its own one.
                for (const auto& row : queue.retrieve()) queue.update({}, {row.key});
            }
        }
    }
}

// The first attempt is given up at 5 seconds, so its reply, due at 5.5, must be dropped. The
// second left at 5 with the same long delay and fails at 10. The third gets the new delay of 1000
// ms and is answered at about 11, which makes three calls and one reply.
TEST_F(Requests, HearNothingOfAReplyThatComesTooLate) {
    server.faults.delay = 5500;
    server.faults.replies["Quest/list"] = "late";
    ask<ApiRequest>("Quest/list", 5);
    Steps::advance(5.2);
    server.faults.delay = 1000;
    server.faults.replies["Quest/list"] = "in time";
    Steps::advance(10);
    EXPECT_EQ(server.calls.size(), 3u);
    EXPECT_EQ(asker->heard, std::vector<std::string>{"\"in time\""});
}

TEST_F(Requests, SayWhatTheyWant) {
    Steps::setDate({1500000000123});
    // A body without content makes the request repeat itself. No retry count is passed below, so
    // the five calls show the default.
    server.faults.wrongBody = "null";
    const Value parameters = Value::Object{{"names", Value::List{"a", "b"}}};
    make<ApiRequest>(Configuration::api().gateway(), "object/find", parameters, asker->onReply());
    Value plain = Value::Object();
    // The address already has a query, so the time is joined with "&" and not with "?".
    EXPECT_EQ(ApiRequest::encode("https://sections.test/a.json?_=1", "", plain).address,
              "https://sections.test/a.json?_=1&t=1500000000123");
    Steps::advance(1);
    ASSERT_EQ(server.calls.size(), 5u);
    // The slash of the service becomes a dot in target_uri. Looking at several attempts shows that
    // a repeat sends the same parameters and adds nothing twice.
    for (const int attempt : {0, 2, 4})
        EXPECT_EQ(Json::write(server.calls[size_t(attempt)].parameters),
                  R"({"names":["a","b"],"t":"1500000000123","target_uri":"object.find"})");
    // The request writes its extra keys into the object it was given, so a caller who reuses that
    // object will find them there, even through a const Value.
    EXPECT_EQ(parameters["target_uri"], "object.find") << "it is the caller's own object";

    server.faults.wrongBody = "";
    server.faults.replies["object/save"] = Value::Object{{"saved", 1}, {"success", "true"}};
    make<AmfRequest>(Configuration::api().gateway(), "object/save", Value(), asker->onReply());
    Steps::advance(0.1);
    // Remoting keeps the slash in the service and leaves null parameters as null, without the time
    // and target_uri that ApiRequest adds.
    EXPECT_EQ(server.calls.back().service, "object/save");
    EXPECT_TRUE(server.calls.back().parameters.isNull());
    EXPECT_EQ(asker->heard, std::vector<std::string>{R"({"saved":1,"success":"true"})"});
}

// The error comes one step later and not from inside the constructor, so the caller's own code
// finishes first. Unlike the failures above, this one leaves no remoting call in the queue.
TEST_F(Requests, WithoutAHostEndOnTheNextStep) {
    Settings::apiHost = "";
    ask<AmfRequest>("object/save", 5);
    EXPECT_TRUE(asker->heard.empty());
    Steps::advance(0.01);
    EXPECT_EQ(asker->heard, std::vector<std::string>{"error: no host"});
    EXPECT_TRUE(queue.retrieve().empty());
}

TEST_F(Requests, TellNoTokens) {
    std::vector<std::string> lines;
    // The listener is global and refers to the local list, so it has to be taken away before the
    // test ends, as does the verbose flag.
    traceListener = [&](const std::string& line) { lines.push_back(line); };
    const Value data = Value::Object{{"access_token", "secret"}, {"level", 3}};
    // Two places where a token can sit: under its own key inside nested data, and as the whole
    // data of a login.
    for (const auto& [service, parameters] :
         {std::pair<std::string, Value>{"object/save", Value::Object{{"data", data}}}, {"login/in", Value::Object{{"data", "secret"}}}}) {
        const RequestError error("Request timeout", "https://game.test/gateway", service, parameters);
        EXPECT_EQ(std::string(error.what()).find("secret"), std::string::npos) << error.what();
        EXPECT_TRUE(std::string(error.what()).starts_with("RequestError: Request timeout in https://game.test/gateway, path: " + service));
    }
    GatewayRequest::verbose = true;
    server.faults.isGone = true;
    make<ApiRequest>(Configuration::api().gateway(), "object/find", Value::Object{{"access_token", "secret"}});
    Steps::advance(1);
    GatewayRequest::verbose = false;
    traceListener = {};
    // A fixed count proves that there was output to search; with no lines the loop below would
    // pass without checking anything.
    EXPECT_EQ(lines.size(), 11u);
    for (const auto& line : lines) EXPECT_EQ(line.find("secret"), std::string::npos) << line;
}

// A purchase or a code that waits for an answer must learn that none will come.
TEST_F(Requests, ThatAreMadeOnceTellTheirFailure) {
    auto& mobile = MobileRequestController::getInstance();
    // The reset comes before change(), which sets the fault for this one case. The calls are
    // cleared at the start and not at the end, so the last case can still be examined afterwards.
    const auto heardAfter = [&](const std::function<void()>& change, double seconds) {
        server.faults = {};
        server.calls.clear();
        change();
        asker->heard.clear();
        mobile.validateAndroidPurchase("gold_1", "token", asker->onReply(), asker->onError());
        Steps::advance(seconds);
        // At most one call and an empty queue: the purchase is neither repeated nor stored, so the
        // error callback is the caller's one sign of a failure.
        EXPECT_LE(server.calls.size(), 1u);
        EXPECT_TRUE(queue.retrieve().empty());
        return asker->heard;
    };
    using Heard = std::vector<std::string>;
    EXPECT_EQ(heardAfter([&] { server.faults.replies["mobile/validate_android_purchase"] = Value::Object(); }, 1), Heard{"{}"});
    EXPECT_TRUE(server.calls[0].parameters["t"].isNumber());
    // A refusal by the server is still an answer. It goes to onReply unchanged, and the missing
    // "error: " prefix shows it.
    const Value refusal = Value::Object{{"error", true}, {"code", 503}};
    EXPECT_EQ(heardAfter([&] { server.faults.replies["mobile/validate_android_purchase"] = refusal; }, 1),
              Heard{R"({"code":503,"error":true})"});
    EXPECT_EQ(heardAfter([&] { server.faults.isGone = true; }, 1), Heard{"error: connection refused"});
    EXPECT_EQ(heardAfter([&] { server.faults.delay = NEVER; }, 31), Heard{"error: Request timeout"});
    // Here an answer has to be an object; null and a plain string both end in the error callback.
    for (const Value& odd : {Value(), Value("thanks")})
        EXPECT_EQ(heardAfter([&] { server.faults.replies["mobile/validate_android_purchase"] = odd; }, 1), Heard{"error: no object"});
}

TEST_F(Requests, ThatAreRefusedSayWhy) {
    // Tells three endings apart: a reply without an error, a request that failed on the way, and a
    // reply of type "0", which goes to the second method with the server's own message.
    struct Receiver : IRequestDataReceiver {
        std::string heard;
        void receiveReturn(const std::string& service, const Value& reply, const RequestErrorData* error) override {
            heard = Text::join(service, error ? " failed: " + error->message : " " + Json::write(reply));
        }
        void receivePondwickEngineError(const std::string& service, const Value&, const RequestErrorData* error) override {
            heard = Text::join(service, " refused: ", error->message);
        }
    };
    const auto receiver = make<Receiver>();
    const auto heardAfter = [&](const Value& reply) {
        server.faults.replies["a/b"] = reply;
        make<BasicPHPRequest>("a/b", Value(), OnReply(), OnError(), false, receiver);
        Steps::advance(0.1);
        return receiver->heard;
    };
    EXPECT_EQ(heardAfter(Value::Object{{"type", "1"}}), R"(a/b {"type":"1"})");
    EXPECT_EQ(heardAfter(Value::Object{{"type", "0"}, {"message", "no"}}), "a/b refused: no");
    server.faults.isGone = true;
    EXPECT_EQ(heardAfter({}), "a/b failed: connection refused");
}

// Hosts other than this machine get https, even if they were written with http. The whole host is
// compared without its port, so 127.0.0.1.game.test, which merely begins like a loopback address,
// is encrypted too. A star stands for the name of the environment, here "live".
TEST(Addresses, AreEncryptedButForThisMachine) {
    const std::pair<const char*, const char*> cases[] = {
        {"game.test", "https://game.test/gateway"},
        {"http://game.test", "https://game.test/gateway"},
        {"api-*.game.test:8443", "https://api-live.game.test:8443/gateway"},
        {"localhost:8080", "http://localhost:8080/gateway"},
        {"http://127.0.0.1:8080", "http://127.0.0.1:8080/gateway"},
        {"127.0.0.1.game.test", "https://127.0.0.1.game.test/gateway"},
        {"[::1]:8080", "http://[::1]:8080/gateway"},
    };
    for (const auto& [host, address] : cases) {
        Settings::apiHost = host;
        EXPECT_EQ(Configuration::api().gateway(), address);
    }
    Settings::socialPictureHost = "127.0.0.1:8080";
    EXPECT_EQ(FacebookUtil::getPicURL("7", 160, 160), "http://127.0.0.1:8080/7/picture?width=160&height=160");
    Settings::apiHost = "";
    EXPECT_FALSE(Http::hasHost(Configuration::api().gateway()));

    Settings::stagingApiHost = "try.game.test";
    Settings::assetHost = "assets-*.game.test";
    EXPECT_EQ(Api{"staging"}.gateway(), "https://try.game.test/gateway");
    EXPECT_EQ(Assets{"staging"}.avatar("avatar_01"), "https://assets-staging.game.test/public/img/avatars/avatar_01.png");
}

TEST(Addresses, OfThePictureThatShipsIsNeverAsked) {
    Files::package = "build/package";
    MobileSections::init();
    const auto asker = make<Asker>();
    const auto address = Configuration::assets().avatar("avatar_01");
    // No time is advanced before the check, so the callback has to run inside load() itself.
    ResourceLoader::load(address, address, {asker, [&](const std::string& name) { asker->heard.push_back(name); }});
    EXPECT_EQ(asker->heard, std::vector<std::string>{address}) << "told at once";
    EXPECT_EQ(ResourceManager::getInstance().getPicture(address)->width, 160);
}

TEST(Addresses, ChangeEveryDay) {
    Settings::assetHost = "assets.test";
    // LocalTime counts months from 0, while the number in the address counts them from 1. It is
    // made of year, month and weekday with Sunday as 0: Wednesday 5 March 2025 gives 2025, 3, 3
    // and Sunday 30 November gives 2025, 11, 0.
    const auto on = [](int year, int month, int day) {
        Steps::setDate(LocalTime{year, month - 1, day, 12}.date());
        NocacheUtil::setDailyCache();
        return NocacheUtil::getCacheUrl(Configuration::assets().level("events/snow"));
    };
    const std::string address = "https://assets.test/public/json/levels/events/snow.json?nocache=";
    EXPECT_EQ(on(2025, 3, 5), address + "202533");
    EXPECT_EQ(on(2025, 11, 30), address + "2025110");
    // An entry for an address replaces the daily number with its own time. The second entry has no
    // address and must do no harm.
    NocacheUtil::setUrlArr(Json::read(R"([{"url": "https://a.test/b", "time": 7}, {"time": 8}])"));
    EXPECT_EQ(NocacheUtil::getCacheUrl("https://a.test/b"), "https://a.test/b?nocache=7");
}

TEST_F(Requests, GoOverARealLine) {
    // Keeps a proxy set in the environment from being asked for the loopback address.
    setenv("no_proxy", "*", 1);
    Http::carrier = nullptr;
    const auto line = make<LoopbackServer>(server.rule());
    Settings::apiHost = line->address();
    // The answer travels in real time while the request lives on stepped time, so each round
    // sleeps a millisecond and moves the steps a little. After 5000 rounds it gives up, and at(0)
    // throws if nothing was heard. The exchange empties the list, so the next call waits for its
    // own answer.
    const auto hear = [&] {
        for (int wait = 0; wait < 5000 && asker->heard.empty(); wait++) {
            usleep(1000);
            Steps::frame(Steps::STEP / 10);
        }
        return std::exchange(asker->heard, {}).at(0);
    };
    // The login has to come first, since the save below is recognised by the cookie it brings.
    make<ApiRequest>(Configuration::api().gateway(), "login/in", Value::Object{{"data", Person().token()}}, asker->onReply());
    EXPECT_EQ(Json::read(hear())["connected"], "true");
    // A date and raw bytes have no JSON form of their own; the comparison at the end shows that
    // remoting delivers them as the same values.
    const Value save = Value::Object{{"data", Value::Object{{"created_at", Date{1500000000000}}, {"picture", Value::Bytes{0, 255}}}}};
    make<AmfRequest>(Configuration::api().gateway(), "object/save", save, asker->onReply());
    EXPECT_EQ(hear(), R"({"saved":1,"success":"true"})") << "the cookie tells who asks";
    EXPECT_EQ(server.calls.back().parameters, save);
}

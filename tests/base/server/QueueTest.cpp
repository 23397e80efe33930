#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <limits>

#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/Settings.h"
#include "harness/Folder.h"
#include "harness/GameServer.h"
#include "runtime/core/Random.h"
#include "runtime/device/Device.h"
#include "runtime/value/Json.h"

namespace {

SyncController& queue() { return SyncController::getInstance(); }

struct Queue : testing::Test {
    void SetUp() override {
        Settings::apiHost = "game.test";
        Http::carrier = make<StandInNetwork>(server.rule());
    }

    std::string waiting() {
        std::string services;
        for (const auto& row : SyncData(database).retrieve()) services += row.service;
        return services;
    }
    std::string arrived() const {
        std::string services;
        for (const auto& call : server.calls) services += call.service;
        return services;
    }

    const StorageFolder folder;
    DatabaseManager database;
    GameServer server;
};

// What the server gets from games that are killed: it lives on.
class Writes {
public:
    Writes() {
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    }

    // Plays in a process of its own, which is killed when `play` is over, or so many microseconds after the start.
    void play(const std::function<void(GameServer&)>& play, useconds_t microseconds = 0) {
        const pid_t game = fork();
        if (game == 0) {
            GameServer server;
            Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
                server.isGone |= !Device::hasNetwork();
                const auto reply = server.answer(request);
                if (!server.isGone) note(coinsOf(server.calls.back().parameters));
                return reply;
            });
            DatabaseManager database;
            note(READY);
            queue().init(database);
            play(server);
            kill(getpid(), SIGKILL);
        }
        next();
        if (microseconds) {
            usleep(microseconds);
            kill(game, SIGKILL);
        }
        waitpid(game, nullptr, 0);
        note(OVER);
        while (const int coins = next()) arrived.push_back(coins);
    }

    static std::vector<int> waiting() {
        DatabaseManager database;
        std::vector<int> all;
        for (const auto& row : SyncData(database).retrieve()) all.push_back(coinsOf(*SyncData::parametersOf(row)));
        return all;
    }

    std::vector<int> arrived;

private:
    static constexpr int OVER = 0, READY = -1;

    static int coinsOf(const Value& parameters) { return parameters["data"]["user"]["coins"].toInt(); }
    void note(int coins) {
        if (write(ends[1], &coins, sizeof coins) != sizeof coins) _exit(1);
    }

    int next() {
        int coins = OVER;
        return read(ends[0], &coins, sizeof coins) == sizeof coins ? coins : OVER;
    }

    int ends[2];
};

std::vector<int> count(int from, int to) {
    std::vector<int> all;
    for (int coins = from; coins <= to; coins++) all.push_back(coins);
    return all;
}

}

TEST_F(Queue, SendsOneAfterTheOtherWhileTheServerConfirms) {
    const struct {
        Value reply;
        const char *arrived, *waiting;
    } cases[] = {
        {Value::Object{{"success", "true"}}, "abc", ""},
        {Value::Object{{"success", "false"}}, "a", "bc"},
        {Value::Object{{"success", true}}, "a", "bc"},
        {Value::Object(), "a", "bc"},
        {"true", "a", "bc"},
        {Value(), "a", "bc"},
    };
    queue().init(database);
    for (const auto& [reply, sent, left] : cases) {
        database.executeQuery("DELETE FROM sync_queue");
        server.calls.clear();
        server.replies["a"] = reply;
        server.delay = 100;
        for (const char* service : {"a", "b", "c"}) queue().store(service, {});
        queue().flushData();
        Steps::advance(0.05);
        EXPECT_EQ(arrived(), "a");
        EXPECT_EQ(waiting(), "abc") << "it stays until its outcome is known";
        Steps::advance(1);
        EXPECT_EQ(arrived(), sent);
        EXPECT_EQ(waiting(), left);
    }
}

TEST_F(Queue, MovesWhatCannotBeDeliveredToItsEnd) {
    for (const char* service : {"a", "b", "c"}) SyncData(database).store(service, {});
    server.delay = std::numeric_limits<double>::infinity();
    queue().init(database);
    Steps::advance(24);
    EXPECT_EQ(waiting(), "abc");
    DeviceNetController::getInstance().onReconnect.call();  // in the middle of it
    EXPECT_EQ(arrived(), "aaaaa");
    server.delay = 0;
    Steps::advance(2);
    EXPECT_EQ(waiting(), "");
    EXPECT_EQ(arrived(), "aaaaabca");
}

TEST_F(Queue, KeepsWhatTheServerAnswersTooLate) {
    queue().init(database);
    server.delay = 5100;
    queue().send("a", {}, {});
    queue().flushData();
    Steps::advance(1);
    EXPECT_EQ(arrived(), "a") << "it is on its way already";
    Steps::advance(40);
    queue().flushData();
    Steps::advance(40);
    EXPECT_EQ(waiting(), "a");
    server.delay = 4900;
    queue().flushData();
    Steps::advance(6);
    EXPECT_EQ(waiting(), "");
}

TEST_F(Queue, KeepsParametersUnreadable) {
    const Date date{1500000000000};
    const Value parameters =
        Value::Object{{"access_token", "EAAB-token"}, {"at", date}, {"list", Value::List{1, 2.5, nullptr}}, {"picture", Value::Bytes{1}}};
    SyncData(database).store("a", parameters);
    SyncData(database).store("b", nullptr);
    for (const auto& file : std::filesystem::directory_iterator(Files::storage))
        EXPECT_EQ(Files::read(file)->find("EAAB"), std::string::npos) << file;
    queue().init(database);
    Steps::advance(1);
    ASSERT_EQ(arrived(), "ab");
    const auto& sent = server.calls[0].parameters;
    EXPECT_EQ(sent["access_token"], "EAAB-token");
    EXPECT_EQ(sent["list"], parameters["list"]);
    EXPECT_FALSE(sent.has("picture"));
    EXPECT_TRUE(sent["at"].toText().starts_with("Fri Jul 14 ")) << sent["at"].toText();
    EXPECT_TRUE(server.calls[1].parameters.isNull());

    queue().store("a", parameters);
    std::filesystem::remove(Files::storage / "secrets.key");
    queue().store("b", parameters);
    queue().flushData();
    Steps::advance(1);
    EXPECT_EQ(arrived(), "abb") << "what nobody can read any more holds nothing up";
    EXPECT_EQ(waiting(), "");
}

TEST_F(Queue, SurvivesTheServerAndTheGame) {
    RankingGlobal::hasFacebookData = true;
    Device::network = true;
    Writes writes;
    writes.play([](GameServer& server) {
        for (int coins = 1; coins <= 60; coins++) {
            server.isGone = coins > 10;
            GameRequestController::getInstance().saveCoins(coins);
            Steps::advance(0.2);
        }
    });
    EXPECT_EQ(writes.arrived, count(1, 10));
    EXPECT_EQ(writes.waiting(), count(11, 60));
    writes.play([](GameServer&) { Steps::advance(10); });
    EXPECT_EQ(writes.arrived, count(1, 60)) << "all of them once, in order";
    EXPECT_TRUE(writes.waiting().empty());
}

TEST_F(Queue, LosesNothingWheneverTheGameIsKilled) {
    RankingGlobal::hasFacebookData = true;
    Device::network = false;
    Writes writes;
    const auto moment = [] { return useconds_t(1 + Random::looks().below(100'000)); };
    int last = 0;
    for (int round = 0; round <= 10; round++) {
        writes.play(
            [&](GameServer&) {
                do GameRequestController::getInstance().saveCoins(++last);
                while (round < 10 || last < 50);
            },
            round < 10 ? moment() : 0);
        const auto waiting = writes.waiting();
        last = waiting.empty() ? 0 : waiting.back();
        ASSERT_EQ(waiting, count(1, last));
    }

    Device::network = true;
    for (int round = 0; round < 10; round++) {
        writes.play(
            [](GameServer& server) {
                server.delay = 30;
                while (true) Steps::advance(0.1);
            },
            moment());
    }
    writes.play([&](GameServer&) { Steps::advance(last); });
    EXPECT_TRUE(writes.waiting().empty());

    // Nobody can know whether the server had finished with the write that was under way: only that one comes again.
    const auto all = writes.arrived.size();
    writes.arrived.erase(std::unique(writes.arrived.begin(), writes.arrived.end()), writes.arrived.end());
    EXPECT_EQ(writes.arrived, count(1, last));
    EXPECT_LE(all - writes.arrived.size(), 10u);
}

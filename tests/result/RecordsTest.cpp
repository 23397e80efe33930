#include "app/analytics/GameAnalyticsController.h"
#include "config/Settings.h"
#include "data/RankingGlobal.h"
#include "game/level/flow/LevelQuitView.h"
#include "net/SyncController.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/value/Json.h"
#include "tests/result/Road.h"
#include "tests/support/GameServer.h"

using namespace road;

namespace {

using Lines = std::vector<std::string>;

// Whom the server knows at level 12, with 1500 gold bars and three lives. The tests play level 7, where there are no stars yet.
class Records : public testing::Test {
protected:
    void play(const std::function<void()>& then) {
        // The first visit only stores the access token. The network is connected after it, so the
        // second visit finds both and can load the account by itself.
        guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, "token"); });
        connect();
        guest.play([&] {
            ASSERT_TRUE(RankingGlobal::hasFacebookData);
            Steps::advance(5);
            // The sign-in has made calls of its own. They have to go before the test starts, or
            // they would turn up in the lists it compares.
            server.calls.clear();
            GameAnalyticsController::getInstance().enabled = true;
            AnalyticsStandIn::file = guest.folder.path / "events";
            then();
        });
    }

    void connect() {
        Device::network = true;
        Settings::apiHost = "localhost";
        Http::carrier = make<StandInNetwork>(server.rule());
        SocialNetwork::client = make<SocialNetworkStandIn>();
    }

    // What the calls of a service have had at a place such as "data.user.hearts", as JSON. Of a list, its first entry is looked into.
    Lines sent(std::string_view service, const std::string& place) const {
        Lines found;
        for (const auto& call : server.calls) {
            auto value = call.parameters;
            // Each key leads one step deeper. A call without the place ends at null and is left
            // out, so the result can be shorter than the number of calls.
            for (const auto& key : Text::split(place, ".")) value = Value(value.isList() ? value.at(0)[key] : value[key]);
            // The value is written as JSON, so a text keeps its quotes: expect "\"LEVEL_007\"" and
            // not the bare word. tracked() gives bare text instead.
            if (call.service == service && !value.isNull()) found.push_back(Json::write(value));
        }
        return found;
    }

    // One detail of all events that have it.
    Lines tracked(std::string_view detail) const {
        Lines found;
        // A file that was never written counts as empty, and an empty line gives an empty value
        // without details. No events thus means an empty list.
        for (const auto& line : Text::split(Files::read(AnalyticsStandIn::file).value_or(""), "\n")) {
            const auto details = line.empty() ? Value() : Json::read(line)["details"];
            if (details.has(detail)) found.push_back(details[detail].toText());
        }
        return found;
    }

    const Guest guest{7};
    GameServer server;
};

}

TEST_F(Records, OfAWin) {
    play([&] {
        start("7");
        EXPECT_EQ(sent("instance/generate", "type"), Lines{R"("LEVEL_007")"});
        EXPECT_EQ(levels().currLevelModel->levelInstanceId, "i1");
        ASSERT_EQ(sent("object/save", "data.user.last_started_level").size(), 1u);
        EXPECT_TRUE(sent("object/save", "data.user.last_started_level")[0].starts_with(R"("ID: 7 At: )"));

        win(90000);
        Steps::advance(0.5);
        EXPECT_EQ(sent("object/save", "data.level.stars"), Lines{"3"}) << "before the game can be closed on the banner";
        waitForResult();
        // Points can be saved more than once on the way to the result, so only the last save is
        // compared with the final number.
        EXPECT_EQ(sent("object/save", "data.level.points").back(), std::to_string(levels().currLevelModel->currentPoints));
        // Hearts and coins are sent as changes, not as totals: the start takes one heart and the
        // win returns it. The 30 coins are the bonus for three stars won for the first time.
        EXPECT_EQ(sent("object/save", "data.user.hearts"), (Lines{"-1", "1"}));
        EXPECT_EQ(sent("object/save", "data.user.coins"), Lines{"30"});
        EXPECT_EQ(sent("object/save_gold_log", "data.message"), Lines{R"("level result")"});
        EXPECT_EQ(sent("object/save", "data.record.wins"), Lines{"1"});
        EXPECT_EQ(sent("object/save", "data.level_log.wins"), Lines{"1"});
        EXPECT_EQ(sent("object/save_loss", "data"), Lines{});
        EXPECT_EQ(sent("log/add", "message"), Lines{});
        EXPECT_EQ(tracked("status"), (Lines{"start", "complete"}));
        EXPECT_EQ(tracked("flow"), Lines{"source"});
    });
}

TEST_F(Records, OfALossAndOfQuitting) {
    play([&] {
        start("7");
        // The goals belong to the current level model. They are read through this reference until
        // the level is played again.
        auto& goals = levels().currLevelModel->vGoals;
        lose();
        press("$continue");
        Steps::advance(1);
        // A goal is moved to 1 after going on, so the amount in the loss shows when it was
        // recorded: a single entry of 1 means that the first lose(), which was followed by going
        // on, sent none.
        goals[0].current = 1;
        lose();
        press("$end");
        waitForResult();
        EXPECT_EQ(sent("object/save", "data.user.coins"), Lines{"-500"});
        EXPECT_EQ(tracked("flow"), Lines{"sink"});
        EXPECT_EQ(sent("object/save_loss", "data.amount.amount"), Lines{"1"});
        EXPECT_EQ(sent("object/save_level_info", "data.amount.amount"), Lines{std::to_string(goals[0].amount)});
        EXPECT_EQ(sent("object/save_level_info", "data.len"), Lines{std::to_string(goals.size())});

        press("LevelResultTryAgain.png");
        ASSERT_TRUE(wait([] { return levels().view && !levels().isLevelEnded && MobileMapScreen::isEnable; }));
        // Quitting from inside the level is recorded like a loss. The second entry has
        // usedContinue false because this round was not continued.
        make<LevelQuitView>(true);
        Steps::advance(1);
        press("$ok");
        waitForResult();
        EXPECT_EQ(sent("object/save_loss", "data.usedContinue"), (Lines{"true", "false"}));
        EXPECT_EQ(sent("object/save", "data.record.loses"), (Lines{"1", "1"}));
        EXPECT_EQ(sent("object/save", "data.level_log.isClose"), (Lines{"0", "0"}));
        // One heart for each of the two starts, and none comes back.
        EXPECT_EQ(sent("object/save", "data.user.hearts"), (Lines{"-1", "-1"}));
        EXPECT_EQ(sent("object/save", "data.level"), Lines{});
        EXPECT_EQ(tracked("status"), (Lines{"start", "fail", "start", "fail"}));
    });
}

TEST_F(Records, GoAgainWhenTheServerHasNotKeptThem) {
    play([&] {
        start("7");
        // The server refuses saves from here on, and its usual reply is kept to be put back below.
        const auto usual = std::exchange(server.replies["object/save"], Value::Object{{"error", "busy"}});
        win(90000);
        Steps::advance(0.5);
        EXPECT_EQ(sent("log/add", "message").size(), 2u) << "not saved, and an error";
        server.replies["object/save"] = usual;
        // The refused attempts are forgotten, so the stars found afterwards can only come from
        // flushData() sending the kept record again.
        server.calls.clear();
        SyncController::getInstance().flushData();
        Steps::advance(0.5);
        EXPECT_EQ(sent("object/save", "data.level.stars"), Lines{"3"});
    });
}

// From the level's window or from its result, it ends on the map of the account; or where it began.
TEST_F(Records, BeginWithASignInUnderALevel) {
    // With isHeard false the server is gone: the sign-in has to fail and leave its button in
    // place. With true the button has to disappear.
    const auto signIn = [&](bool isHeard) {
        server.isGone = !isHeard;
        press("facebookConnect");
        Steps::advance(3);
        EXPECT_EQ(RankingGlobal::hasFacebookData, isHeard);
        EXPECT_EQ(findButton("facebookConnect") != nullptr, !isHeard);
    };
    for (const bool isAfterWin : {false, true}) {
        SCOPED_TRACE(isAfterWin);
        Http::carrier = nullptr;
        // A guest of its own instead of the fixture's, because play() would store a token and sign
        // in before the test could press the button.
        const Guest newcomer(7);
        connect();
        newcomer.play([&] {
            if (isAfterWin) {
                start("7");
                win(90000);
                waitForResult();
            } else {
                open("7");
                Steps::advance(1);
            }
            signIn(false);
            // A failed sign-in must leave the window it was started from open.
            EXPECT_TRUE(isAfterWin ? result().view != nullptr : levels().detail != nullptr);
            signIn(true);
            EXPECT_EQ(screen(), Screen::MAP);
            EXPECT_FALSE(result().view);
            // The account replaces what the guest had, so the level is the server's 12 and no
            // longer one near 7.
            EXPECT_EQ(player().name, "Ana");
            EXPECT_EQ(player().maxLevel, 12);
        });
    }
}

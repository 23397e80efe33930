#include "base/analytics/MixpanelController.h"
#include "base/config/FeatureUtil.h"
#include "base/net/SyncController.h"
#include "game/level/flow/LevelUtil.h"
#include "tests/game/result/SignedIn.h"

using namespace road;

namespace {

class Records : public SignedIn {
protected:
    // One detail of all events that have it.
    Lines tracked(std::string_view detail) const {
        Lines found;
        // The file holds one JSON event per line. A file that doesn't exist yet counts as empty,
        // and the blank piece after the last line break is skipped before it can reach the parser.
        for (const auto& line : Text::split(Files::read(AnalyticsStandIn::file).value_or(""), "\n")) {
            const auto details = line.empty() ? Value() : Json::read(line)["details"];
            if (details.has(detail)) found.push_back(details[detail].toText());
        }
        return found;
    }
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
        waitForResult();
        EXPECT_EQ(sent("object/save", "data.level.stars"), Lines{"3"}) << "one save, whichever stars came in the bonus";
        EXPECT_EQ(sent("object/save", "data.level.points").back(), std::to_string(levels().currLevelModel->currentPoints));
        // One life is taken at the start and given back by the win. These are changes, not totals,
        // and so are the 30 coins for three new stars.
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

TEST_F(Records, OfAWinReachTheAccountAfterAKillOnItsBanner) {
    play([&] {
        start("7");
        win(90000);
        // The win is decided by now, but its banner is still up and no result has been shown.
        Steps::advance(0.5);
        pullThePlug();
    });
    // The first start has to deliver the win, 1500 + 30 coins. The second proves that it isn't
    // delivered or paid again.
    for (int start = 0; start < 2; start++) {
        guest.play([&] {
            Steps::advance(1);
            EXPECT_EQ(std::tuple(player().coins, server.account().gold(), server.account().stars(7)), std::tuple(1530, 1530, 3));
        });
    }
}

TEST_F(Records, OfALossAndOfQuitting) {
    play([&] {
        start("7");
        auto& goals = levels().currLevelModel->vGoals;
        lose();
        press("$continue");
        Steps::advance(1);
        // Gives the loss an amount of its own, so that the 1 reached can be told from the full
        // amount of the goal, which goes to save_level_info.
        goals[0].current = 1;
        lose();
        press("$end");
        waitForResult();
        EXPECT_EQ(sent("object/save", "data.user.coins"), Lines{"-500"});
        EXPECT_EQ(tracked("flow"), Lines{"sink"});
        EXPECT_EQ(sent("object/save_loss", "data.amount.amount"), Lines{"1"});
        EXPECT_EQ(sent("object/save_level_info", "data.amount.amount"), Lines{std::to_string(goals[0].amount)});
        EXPECT_EQ(sent("object/save_level_info", "data.len"), Lines{std::to_string(goals.size())});

        tryAgain();
        quit();
        waitForResult();
        // The second attempt was given up without a continuation, so the mark of the first must
        // not carry over.
        EXPECT_EQ(sent("object/save_loss", "data.usedContinue"), (Lines{"true", "false"}));
        EXPECT_EQ(sent("object/save", "data.record.loses"), (Lines{"1", "1"}));
        EXPECT_EQ(sent("object/save", "data.level_log.isClose"), (Lines{"0", "0"}));
        // Each attempt costs a life and nothing brings one back, unlike after a win.
        EXPECT_EQ(sent("object/save", "data.user.hearts"), (Lines{"-1", "-1"}));
        EXPECT_EQ(sent("object/save", "data.level"), Lines{});
        EXPECT_EQ(tracked("status"), (Lines{"start", "fail", "start", "fail"}));
    });
}

TEST_F(Records, CallOnlyTheLossItselfClose) {
    play([&] {
        // One short of 30, so the loss itself is close. Quitting the next attempt must be recorded
        // as 0 although the one before was close.
        startWithVowels().current = 29;
        lose();
        press("$end");
        waitForResult();
        tryAgain();
        quit();
        waitForResult();
        EXPECT_EQ(sent("object/save", "data.record.isClose"), (Lines{"1", "0"}));
    });
}

TEST_F(Records, NameEachAttemptByItsOwnId) {
    play([&] {
        // A reference into the model, so each later check reads the id as it is at that moment.
        const auto& id = levels().model.getLevelModelByID("7")->levelInstanceId;
        start("7");
        EXPECT_EQ(id, "i1");
        quit();
        waitForResult();
        // The request for the next attempt never gets its answer, which would leave the old i1 in
        // place if starting didn't clear it.
        server.faults.delays["instance/generate"] = INFINITY;
        tryAgain();
        EXPECT_EQ(id, "") << "not that of the attempt before";
        quit();
        waitForResult();

        server.faults.delays.clear();
        server.faults.replies["instance/generate"].set("instance_id", "i3");
        // Pressed directly instead of through tryAgain(), so that the id can be watched from the
        // first moment.
        press("LevelResultTryAgain.png");
        ASSERT_TRUE(wait([&] { return id == "i3"; }, 1));
        server.faults.replies["instance/generate"].set("instance_id", "late");
        // Forgets the requests so far, so that the one found below is the repeat for the attempt
        // that got no answer. Its reply carries "late" and must not replace i3.
        server.calls.clear();
        Steps::advance(6);
        ASSERT_EQ(sent("instance/generate", "type").size(), 1u) << "the second attempt is still asking";
        EXPECT_EQ(id, "i3");
    });
}

TEST_F(Records, GoAgainWhenTheServerHasNotKeptThem) {
    play([&] {
        start("7");
        // The server answers, but with an error, so the save has to stay in the queue. The fault
        // is lifted before flushData(), or the repeat would be refused as well.
        server.faults.replies["object/save"] = Value::Object{{"error", "busy"}};
        win(90000);
        waitForResult();
        EXPECT_EQ(server.account().stars(7), 0);
        server.faults.replies.erase("object/save");
        SyncController::getInstance().flushData();
        Steps::advance(2);
        EXPECT_EQ(server.account().stars(7), 3);
    });
}

// From the level's window or from its result, it ends on the map of the account; or where it began.
TEST_F(Records, BeginWithASignInUnderALevel) {
    const auto signIn = [&](bool isHeard) {
        server.faults.isGone = !isHeard;
        press("facebookConnect");
        Steps::advance(3);
        EXPECT_EQ(RankingGlobal::hasFacebookData, isHeard);
        EXPECT_EQ(findButton("facebookConnect") != nullptr, !isHeard);
    };
    for (const bool isAfterWin : {false, true}) {
        SCOPED_TRACE(isAfterWin);
        Http::carrier = nullptr;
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
            // The failed sign-in comes first, because it has to leave the window or the result
            // standing for the second one to start from.
            signIn(false);
            EXPECT_TRUE(isAfterWin ? result().view != nullptr : levels().detail != nullptr);
            signIn(true);
            EXPECT_EQ(screen(), Screen::MAP);
            EXPECT_FALSE(result().view);
            EXPECT_EQ(player().name, "Ana");
            // A newcomer on level 7 could reach 8 at best, so 12 shows that the account's progress
            // was taken over.
            EXPECT_EQ(player().maxLevel, 12);
        });
    }
}

TEST_F(Records, ComeBackFromTheDeviceWhenTheServersFileIsDamaged) {
    server.account().addItem("power_hammer", 20);
    // Plays once without doing anything, so that the device gets its own copy of the account,
    // hammers included.
    play([] {});
    // The database has to be closed before its file is overwritten with 5000 bytes that are no
    // database.
    server.state().close();
    ASSERT_TRUE(Files::write(server.folder / "server.db", std::string(5000, 'x')));
    guest.play([] {
        Steps::advance(5);
        EXPECT_TRUE(RankingGlobal::hasFacebookData);
        EXPECT_EQ(player().coins, 1500);
    });
    // Read from the server and not from the player, so it shows that the device's copy was sent
    // back and stored.
    const auto ana = server.account();
    EXPECT_EQ(std::tuple(ana.gold(), ana.itemCount("power_hammer"), ana.maxLevel(), ana.stars(2)), std::tuple(1500, 20, 12, 3));
}

TEST(Analytics, HearOfAFreeWayPastABombAndOfAChaptersEnd) {
    const Guest guest(20);
    guest.play([&] {
        AnalyticsStandIn::file = guest.folder.path / "events";
        GameAnalyticsController::getInstance().enabled = true;
        // Both features are switched on before init(), so that they are in force when tracking
        // begins.
        for (const char* name : {"Mixpanel", "MixpanelFinishChapter"})
            FeatureUtil::setData(Value::List(1, Value::Object{{"name", name}, {"status", "on"}}));
        MixpanelController::getInstance().init("android", "G", 1, "");
        road::start("20");
        // Makes the continuation free. It must still be reported, although no gold is spent on it.
        LevelUtil::CONTINUE_COST = 0;
        road::levels().currLevelModel->bombExploded = true;
        road::levels().continueGame(true);
        road::win(30000);
        const auto events = Files::read(AnalyticsStandIn::file).value_or("");
        for (const char* told : {"BombsContinue", R"({"Chapter":20})"}) EXPECT_NE(events.find(told), events.npos) << events;
    });
}

TEST_F(Records, AsksOnceWhetherAPlayerWhoKeepsWinningLikesTheGame) {
    play([&] {
        road::start("7");
        // The calls are counted from the beginning, so 1 after the fourth win means that no second
        // question followed the one at three.
        for (const auto& [wins, asked] : {std::pair(2, 0u), {3, 1u}, {4, 1u}}) {
            road::player().wins = wins;
            // Each round costs a life, so they are filled up to keep the next try possible.
            road::player().hearts.amount = 3;
            road::quit();
            road::waitForResult();
            road::tryAgain();
            EXPECT_EQ(server.callsOf("Facebook/like").size(), asked);
        }
    });
}

TEST_F(Records, OfAWinAreNotCutOffByASignInThatComesLate) {
    struct Slow : SocialNetworkStandIn {
        void login(const std::string& permissions, const OnServiceAnswer& then) override {
            // Keeps the login for later instead of running it. Permissions and callback are
            // captured by value, because the references are gone by the time answer() is called.
            answer = [=, this] { SocialNetworkStandIn::login(permissions, then); };
        }
        std::function<void()> answer;
    };
    const auto slow = make<Slow>();
    network = slow;
    connect();
    guest.play([&] {
        open("7");
        Steps::advance(1);
        press("facebookConnect");
        Steps::advance(62);  // the game has given up waiting
        road::play();
        win(90000);
        // The level's view is gone and the result isn't up yet, the moment when a sign-in leading
        // to the map would cut the win off.
        ASSERT_TRUE(wait([] { return !levels().view; }, 40));
        slow->answer();
        waitForResult();
        EXPECT_TRUE(RankingGlobal::hasFacebookData);
        EXPECT_EQ(screen(), Screen::GAME) << "the result doesn't stand over the map";
        press("LevelResultContinue.png");
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_EQ(player().maxLevel, 12);
    });
}

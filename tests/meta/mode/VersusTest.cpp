/*
 * Plays the versus mode from both ends: a challenge is sent, answered and followed up through the
 * game's own buttons, and the test server's lists are then read to see what was kept. The fixture
 * gives the server two players who take turns at the same server, so what one leaves behind is
 * what the other finds. Tests that need only a waiting challenge put it on the server directly
 * instead of playing for it. The last two tests use neither server nor fixture: they check how
 * records are read and how a level is drawn.
 */
#include "base/config/LevelData.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusInboxController.h"
#include "meta/mode/versus/VersusInboxView.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "meta/mode/versus/VersusSelectView.h"
#include "meta/mode/versus/VersusUtil.h"
#include "meta/ui/DragList.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/mode/EventPlayer.h"

namespace {

Value data(Value::Object content) { return Value::Object{{"data", std::move(content)}}; }

class Versus : public testing::Test {
protected:
    // The mode opens for Portuguese. With "en" it asks the server for nothing and shows no button,
    // as StaysClosedInOtherLanguages checks by overwriting this before its play starts.
    Versus() { Device::languages = {"pt"}; }

    // Puts a challenge on the server without a game being played and returns its id, which
    // Versus/save_challenge later takes as challenge_id. The opponent is named by account id, not
    // by name.
    Value challenge(const std::string& from, const std::string& to, int level, int score) {
        const auto order = data({{"level_id", level}, {"friend", server.account(to).id()}, {"score", score}});
        return server.call(from, "Versus/create_challenge", order)["challenge"]["id"];
    }
    Value listsOf(const std::string& name) { return server.call(name, "Versus/challenges")["data"]; }

    static void openInbox() {
        Events::openVersus();
        pressSoon("mcVersusButton");
    }
    // The button has to be on screen already: the result of findButton is dereferenced unchecked,
    // so callers wait for it first. The cast to a reference throws if the button is not a Clip.
    static std::string textOf(std::string_view button, std::string_view part) {
        return dynamic_cast<Clip&>(*findButton(button)).text(part).text();
    }

    // Declared before the players because their constructors take it, and members are built in the
    // order of declaration.
    TestServer server;
    const EventPlayer ana{server, "Ana", 31};
    const EventPlayer bruno{server, "Bruno", 31};
};

}

// One challenge goes through three plays: Ana sends it, Bruno answers it, and Ana asks for a
// rematch.
TEST_F(Versus, IsSentAnsweredAndFollowedByARematch) {
    ana.play([&] {
        openInbox();
        pressSoon("Bruno");
        ASSERT_TRUE(reachBoard());
        EXPECT_EQ(playedLevel().challengeCurrentValue, 10);
        playToTheEnd(Robot::weak);
        EXPECT_EQ(playedLevel().usedWords.size(), 10u);
        ASSERT_TRUE(wait([] { return findButton("$btn"); }));
        // A challenge is told from the side of whoever asks. Ana's points are userScore in her own
        // list, and the same points are read as friendScore from Bruno's list further down.
        EXPECT_EQ(listsOf("Ana")["waiting"].at(0)["userScore"].toInt(), playedLevel().currentPoints);
        pressSoon("$btn");
        expectWorkingMap();
        EXPECT_EQ(road::player().hearts.amount, 5);
    });
    // Read between the plays, while the challenge still waits for Bruno. Its level, score and id
    // are what the later steps compare with.
    const auto sent = listsOf("Bruno")["pending"].at(0);

    bruno.play([&] {
        Events::openVersus();
        ASSERT_TRUE(wait([] { return findButton("mcVersusButton"); }));
        EXPECT_EQ(textOf("mcVersusButton", "$amount.$text"), "1");
        press("mcVersusButton");
        pressSoon("$play");
        ASSERT_TRUE(reachBoard());
        EXPECT_EQ(playedLevel().number, sent["level_id"].toInt());
        // Bruno starts from Ana's score, so whatever he plays on top puts him ahead. Equal scores
        // would not do, since the server counts a tie as a loss for the one who answers.
        LevelController::getInstance().addPoints(sent["friendScore"].toInt());
        playToTheEnd();
        ASSERT_TRUE(wait([] { return findButton("$btn"); }));
        EXPECT_EQ(textOf("$btn", "$text"), "Desafiar Novamente");
        Steps::advance(1);
        Device::onBackKey.call();
        expectWorkingMap();
    });

    ana.play([&] {
        openInbox();
        pressSoon("$rematch");
        playToTheEnd();
        pressSoon("$close");
        expectWorkingMap();
        // A rematch names the challenge it grew out of. The server hands that on to Bruno as
        // lastChallenge, which the check after this play reads.
        EXPECT_EQ(server.callsOf("Versus/create_challenge").at(0)["data"]["challenge_id"], sent["id"]);
        expectMapLevelCounts();
    });
    EXPECT_EQ(listsOf("Bruno")["pending"].at(0)["lastChallenge"]["id"], sent["id"]);
}

// Ana already has level 121 with one star and 100 points, and the duel is on that same level.
// After two rounds the star, the points and her highest level must be as before.
TEST_F(Versus, LeavesTheMapsOwnRecordAloneAndGoesStraightIntoARematch) {
    server.account("Ana").reachLevel(130);
    server.account("Ana").saveLevel(121, 1, 100);
    // A score of 900,000 is out of her reach, so she loses and the button offers "Revanche", not
    // the "Desafiar Novamente" of a win.
    challenge("Bruno", "Ana", 121, 900'000);
    ana.play([&] {
        openInbox();
        pressSoon("$play");
        playToTheEnd();
        ASSERT_TRUE(wait([] { return findButton("$btn"); }));
        EXPECT_EQ(textOf("$btn", "$text"), "Revanche");
        pressSoon("$btn");
        playToTheEnd();
        pressSoon("$btn");
        expectWorkingMap();
        EXPECT_EQ(LevelController::getInstance().model.getLevelModelByID("121")->maxStars, 1);
        EXPECT_EQ(road::player().maxLevel, 130);
    });
    EXPECT_EQ(server.account("Ana").points(121), 100);
    // The one entry is the rematch that Ana has just played; the first challenge was Bruno's own
    // and waited in her list, not in his.
    EXPECT_EQ(listsOf("Bruno")["pending"].size(), 1u);
}

TEST_F(Versus, ASaveWithoutAnAnswerLeadsToTheMap) {
    // Three ways for the result to go missing: no reply to the save, a reply that reports success
    // but holds no challenge, and a list of challenges without its data.
    const std::function<void()> faults[] = {
        [&] { server.faults.silent = {"Versus/save_challenge"}; },
        [&] {
            server.faults.replies["Versus/save_challenge"] = Value::Object{{"success", "true"}};
        },
        [&] {
            server.faults.replies["Versus/challenges"] = Value::Object{{"success", "true"}};
        },
    };
    for (const auto& fault : faults) {
        challenge("Bruno", "Ana", 33, 5000);
        ana.play([&] {
            openInbox();
            pressSoon("$play");
            ASSERT_TRUE(reachBoard());
            // Set only once the board is there, because the inbox itself needs a proper
            // Versus/challenges reply to show the challenge.
            fault();
            // With one turn left the level ends soon, whatever the board looks like.
            LevelController::getInstance().setChallengeLeft(1);
            playToTheEnd();
            EXPECT_TRUE(wait([] { return findButton("$cancel"); }, 20));
            expectWorkingMap();
        });
    }
}

TEST_F(Versus, WithoutANetworkThePlayerIsToldOnceAndTheScoreGoesOutLater) {
    challenge("Bruno", "Ana", 33, 5000);
    ana.play([&] {
        openInbox();
        pressSoon("$play");
        ASSERT_TRUE(reachBoard());
        // The network goes after the level has loaded, so that only the sending of the score is
        // hit.
        Device::network = false;
        LevelController::getInstance().setChallengeLeft(1);
        playToTheEnd();
        pressSoon("$cancel");
        EXPECT_TRUE(reach(Screen::MAP, 3));
        // The first notice has been closed by now. The score is still unsent, but trying again
        // must not bring up a second one.
        EXPECT_FALSE(wait([] { return findButton("$cancel"); }, 15));
        Device::network = true;
        EXPECT_TRUE(wait([&] { return !server.callsOf("Versus/save_challenge").empty(); }, 90));
        expectWorkingMap();
    });
}

TEST_F(Versus, ALevelThatCannotBeHadOrIsQuitLeavesNothingBehind) {
    challenge("Bruno", "Ana", 57, 5000);
    ana.play([&] {
        openInbox();
        // The first body is no JSON at all, the second is JSON that has an id and nothing to play.
        // After each the inbox is still open, so $play can be pressed again without opening it
        // anew.
        for (const auto* const body : {"<html>", R"({"id": "57"})"}) {
            server.faults.wrongBody = body;
            pressSoon("$play");
            pressSoon("$cancel");
            Steps::advance(1);
            EXPECT_EQ(LevelMode::current(), LevelMode::map);
        }
        server.faults = {};
        server.faults.isSilent = true;
        pressSoon("$play");
        pressSoon("$cancel", 12);
        server.faults = {};
        pressSoon("$play");
        ASSERT_TRUE(reachBoard());
        // Quitting sends no answer, so the challenge is still pending for Ana at the end, and she
        // has her five hearts.
        LevelController::getInstance().quitLevel();
        expectWorkingMap();
        EXPECT_EQ(road::player().hearts.amount, 5);
    });
    EXPECT_EQ(listsOf("Ana")["pending"].size(), 1u);
}

TEST_F(Versus, ADraggedListStartsNoChallenge) {
    for (int i = 0; i < 12; i++) server.seed(Text::join("Friend ", i), {});
    challenge("Ana", "Bruno", 33, 5000);
    ana.play([&] {
        openInbox();
        pressSoon("$new");
        Steps::advance(2);
        const auto picker = VersusSelectController::getInstance().view;
        ASSERT_TRUE(picker);
        // Twelve friends and Bruno make thirteen, less Bruno, whom Ana has challenged already.
        EXPECT_EQ(picker->vItem.size(), 12u) << "Bruno has a challenge already";
        const Point row = middleOf(*findButton("Friend 4"));
        // The drag begins on a friend's row, where a plain press would pick that friend. The
        // finger goes up by 300, yet the container is expected to rest at -40.
        slide(row, {row.x, row.y - 300});
        Steps::advance(1);
        EXPECT_EQ(picker->list->container->y, -40);
        EXPECT_EQ(LevelMode::current(), LevelMode::map);
        Device::onBackKey.call();
        expectWorkingMap();
    });
}

TEST_F(Versus, StaysClosedInOtherLanguages) {
    Device::languages = {"en"};
    ana.play([&] {
        Events::openVersus();
        Steps::advance(2);
        EXPECT_TRUE(server.callsOf("Versus/challenges").empty());
        EXPECT_FALSE(findButton("mcVersusButton"));
    });
}

TEST_F(Versus, TheServerDecidesOnceAndOnlyForTheOpponent) {
    server.seed("Carla", {});
    const auto id = challenge("Ana", "Bruno", 33, 5000);
    const auto answer = [&](const char* name, int score) {
        return server.call(name, "Versus/save_challenge", data({{"challenge_id", id}, {"score", score}}));
    };
    // Neither the challenger nor a third player may answer; both get an error.
    EXPECT_TRUE(answer("Ana", 0).has("error"));
    EXPECT_TRUE(answer("Carla", 0).has("error"));
    EXPECT_EQ(answer("Bruno", 5000)["challenge"]["type"], "complete_lose") << "a tie goes to the challenger";
    // A second answer is not refused but changes nothing: Bruno sends 9000 and gets his first 5000
    // back.
    EXPECT_EQ(answer("Bruno", 9000)["challenge"]["userScore"].toInt(), 5000);
    EXPECT_EQ(listsOf("Ana")["complete"].at(0)["canRematch"], "yes");
    // A new challenge between the same two, in either direction, takes the rematch away from the
    // finished one.
    challenge("Bruno", "Ana", 34, 1);
    EXPECT_EQ(listsOf("Ana")["complete"].at(0)["canRematch"], "no");
}

TEST(VersusRecords, AreReadLeniently) {
    VersusModel model;
    // Ids may be numbers or text. Id 1 occurs twice, and the lookup is expected to give the
    // pending record, which names no level and so reads as 0, not the complete one with level 7. A
    // canRematch of true does not count, only "yes" does.
    model.deserialize(Json::read(R"({"pending": [{"id": 1, "canRematch": true}], "waiting": [],
                                     "complete": [{"id": "1", "level_id": "7"}, {"id": 2, "canRematch": "yes", "friendFacebook": 9}]})"));
    EXPECT_EQ(model.count, 3);
    EXPECT_EQ(model.getChallenge("1")->levelId, 0);
    EXPECT_FALSE(model.getChallenge("1")->canRematch);
    EXPECT_TRUE(model.getChallenge("2")->canRematch);
    EXPECT_TRUE(model.hasActiveChallenge("9"));
    // Reading again replaces the earlier records. Entries without an id are dropped, and the
    // missing "complete" list does no harm.
    model.deserialize(Json::read(R"({"pending": [{}], "waiting": [{}]})"));
    EXPECT_TRUE(model.getAll().empty());
}

TEST(VersusLevel, IsNoOwlsAndDoesNotEndInSix) {
    std::set<int> drawn;
    LevelData::MAX_LEVEL = 13;
    // A thousand draws make it practically certain that each of the ten allowed levels turns up.
    // Of 1 to 13, the levels 6, 10 and 13 must not.
    for (int i = 0; i < 1000; i++) drawn.insert(VersusUtil::getLevel());
    EXPECT_EQ(drawn, (std::set{1, 2, 3, 4, 5, 7, 8, 9, 11, 12}));
    // With a single level there is nothing to choose from, and the draw must still end and give 1.
    LevelData::MAX_LEVEL = 1;
    EXPECT_EQ(VersusUtil::getLevel(), 1);
}

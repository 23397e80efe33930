/*
 * Plays the seasonal event against a test server and checks its twenty levels, its prize, its
 * countdown and its behaviour when the server doesn't answer. The server keeps the records of won
 * levels; the event's model derives the next level and the progress from them, and the window
 * shows both. Prize and records must survive a kill of the game and a change of phone, so many
 * tests compare the window with the server's account. A guest plays without such records.
 */
#include "base/player/Ledger.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "meta/mode/season/ChristmasEventLevelLoader.h"
#include "meta/mode/season/ChristmasEventView.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "runtime/time/LocalTime.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/mode/EventPlayer.h"

namespace {

ChristmasEventController& event() { return ChristmasEventController::getInstance(); }

class SeasonalEvent : public testing::Test {
protected:
    SeasonalEvent() { Events::goToSeason(); }

    // Writes wins for levels 1 up to the given one straight into Ana's account, without playing.
    // It comes before the start of the game, which then finds the records on the server.
    void winOnServer(int levels) {
        for (int level = 1; level <= levels; level++) {
            const Value::Object result{{"level_id", level}, {"event", "valentines"}, {"wins", 1}};
            server.call("Ana", "Event/save_level", Value::Object{{"data", result}});
        }
    }

    // Ends half a second after the window has appeared. The button must be on the map, so nothing
    // may cover it when this is called.
    static void openWindow() {
        Events::openSeason();
        pressSoon("mcChristmasButton");
        ASSERT_TRUE(wait([] { return event().view != nullptr; }));
        Steps::advance(0.5);
    }
    // Reads from the open window, so one of the helpers that wait for it has to come first.
    static std::string windowText(std::string_view part) { return event().view->content->text(part).text(); }
    static std::string buttonTimer() { return dynamic_cast<Clip&>(*findButton("mcChristmasButton")).text("$timer").text(); }

    // After a level it comes back by itself, when the offers that a win has brought are closed.
    static bool reachWindow() {
        // Waits up to 15 seconds for the window and, if it doesn't come, closes whatever is in
        // front, five times at most.
        for (int tries = 0; tries < 5 && !wait([] { return event().view != nullptr; }, 15); tries++) EventPlayer::closeWindow();
        return event().view != nullptr;
    }

    // Starts from the open window and ends with it, so calls can follow one another. Level 1 of
    // the event has the number 801, which keeps it apart from the levels of the map.
    static void win(int level) {
        pressSoon(Text::join("eventLevel", level));
        winLevel();
        EXPECT_EQ(playedLevel().number, 800 + level);
        pressSoon("LevelResultContinue.png");
        ASSERT_TRUE(reachWindow());
    }

    // Must stand before ana, whose constructor already creates an account on it.
    TestServer server;
    const EventPlayer ana{server, "Ana", 62};
};

}

TEST_F(SeasonalEvent, TwentyWinsPayOnce) {
    ana.play([&] {
        // The twenty wins themselves must leave the gold as it is; the 1000 come with the button
        // alone.
        const int gold = road::player().coins;
        openWindow();
        Steps::advance(1);
        // Without a win only the first level can be chosen.
        EXPECT_FALSE(findButton("eventLevel2"));
        // The macro ends the test at the first level that fails; a failed ASSERT inside win would
        // merely leave win.
        for (int level = 1; level <= 20; level++) ASSERT_NO_FATAL_FAILURE(win(level));
        EXPECT_EQ(road::player().coins, gold);
        EXPECT_EQ(road::player().maxLevel, 62);
        pressSoon("$button");
        Steps::advance(2);
        EXPECT_EQ(road::player().coins, gold + 1000);
        EXPECT_EQ(windowText("$progress"), "20/20");
        press("$close");
        expectWorkingMap();
        press("mcChristmasButton");
        // Opened again, the event must not offer its prize a second time. The account on the
        // server has been paid once as well, and has no stars for level 801.
        EXPECT_FALSE(wait([] { return findButton("$button"); }, 3));
        EXPECT_EQ(server.account("Ana").gold(), gold + 1000);
        EXPECT_EQ(server.account("Ana").stars(801), 0);
    });
}

TEST_F(SeasonalEvent, ALossCostsALifeAndOpensNothing) {
    // Six wins make level 7 the next one. After the loss it is still the next, and the progress
    // stays at 6/20.
    winOnServer(6);
    ana.play([&] {
        openWindow();
        pressSoon("eventLevel7");
        loseLevel();
        press("$end");
        pressSoon("LevelResultClose.png");
        ASSERT_TRUE(wait([] { return findButton("eventLevel7"); }));
        EXPECT_EQ(windowText("$progress"), "6/20");
        EXPECT_EQ(road::player().hearts.amount, 4);

        // The loss has left four lives, and these go now, so the next tap leads to the window
        // about hearts instead of a level.
        UserDataController::getInstance().changeHeartsAmount(-4);
        pressSoon("eventLevel7");
        EXPECT_TRUE(wait([] { return HeartsOverController::getInstance().view != nullptr; }, 3));
        UserDataController::getInstance().changeHeartsAmount(5);
        expectWorkingMap();
        expectMapLevelCounts();
    });
}

TEST_F(SeasonalEvent, ThePrizeOutlivesEveryKill) {
    winOnServer(20);
    ana.play([&] {  // the server has taken the claim, and its answer never comes
        server.faults.delays["object/save"] = INFINITY;
        openWindow();
        Steps::advance(2);
        // While the answer is outstanding, the prize can't be collected.
        EXPECT_FALSE(findButton("$button"));
        pullThePlug();
    });
    // Read after the first kill: the unanswered claim has to be followed by exactly one payment of
    // 1000, counted from here.
    const int gold = server.account("Ana").gold();
    ana.play([&] {  // the gold is on its way to the top bar
        openWindow();
        pressSoon("$button");
        Steps::advance(0.3);
        pullThePlug();
    });
    ana.play([&] {  // who doesn't open the event again has it, too
        EXPECT_EQ(road::player().coins, gold + 1000);
        Steps::advance(1);
    });
    // An empty folder stands for a phone that knows nothing of the prize. That it isn't offered
    // there either must come from the server.
    const StorageFolder otherPhone;
    for (const auto* const folder : {&ana.folder, &otherPhone}) {
        EventPlayer::play(server, "Ana", *folder, [&] {
            openWindow();
            EXPECT_FALSE(wait([] { return findButton("$button"); }, 3));
        });
    }
    EXPECT_EQ(server.account("Ana").gold(), gold + 1000);
}

TEST_F(SeasonalEvent, ASilentServerHoldsNobody) {
    ana.play([&] {
        // The event can't load its levels, and the wait for them must be one that the player can
        // cancel.
        server.faults.silent = {"Event/get_levels"};
        Events::openSeason();
        pressSoon("mcChristmasButton");
        pressSoon("$cancel");
        expectWorkingMap();

        server.faults.silent = {"Event/save_level"};
        press("mcChristmasButton");
        ASSERT_TRUE(wait([] { return event().view != nullptr; }));
        // An answer of the wrong shape, a list, must not start the level. The player can cancel
        // here, too, and the same level is then played with proper answers.
        server.faults.wrongBody = "[]";
        pressSoon("eventLevel1");
        pressSoon("$cancel");
        server.faults.wrongBody = "";
        win(1);
        // The win can't be saved while the server is silent. The window comes back all the same,
        // but its progress counts nothing that the server hasn't taken.
        EXPECT_FALSE(event().saveComplete);
        EXPECT_EQ(windowText("$progress"), "0/20");

        server.faults.silent = {};
        expectWorkingMap();
        pressSoon("mcChristmasButton");
        // Opening the event again makes up for the save. Level 1 then counts as won, and the next
        // level is 2.
        EXPECT_TRUE(wait([] { return event().saveComplete; }, 60));
        EXPECT_EQ(event().model->getMaxLevel(), 2);
    });
}

TEST_F(SeasonalEvent, AGuestPlaysWithoutRecords) {
    const Guest guest(62);
    server.connect("Nobody");
    guest.play([&] {
        openWindow();
        win(1);
        // A guest has no account to save to: the level can be won, but no call is made and the
        // progress stays at zero.
        EXPECT_TRUE(server.callsOf("Event/save_level").empty());
        EXPECT_EQ(windowText("$progress"), "0/20");
    });
}

TEST_F(SeasonalEvent, AGuestWhoSignsInFindsTheAccountsRecords) {
    winOnServer(6);
    const Guest guest(62);
    server.connect();
    guest.play([] {
        // Before the sign-in the window must not show the six wins that wait in Ana's account.
        openWindow();
        EXPECT_EQ(windowText("$progress"), "0/20");
        press("$close");
        expectWorkingMap();
        FacebookConnectUtil::connect();
        Steps::advance(5);
        EventPlayer::closeWindows();
        event().show();
        ASSERT_TRUE(wait([] { return event().view != nullptr; }));
        EXPECT_EQ(windowText("$progress"), "6/20");
    });
}

// The event ends when 28 February begins; months count from zero here, so 1 is February. On the
// 24th at midnight four full days are left. One second later the window shows 3:23:59:59 and the
// button hours alone, 3 times 24 plus 23, which is 95:59:59.
TEST_F(SeasonalEvent, CountsDownToItsEnd) {
    ana.play([&] {
        openWindow();
        const struct {
            LocalTime time;
            const char *window, *button;
        } cases[] = {
            {{2017, 1, 10}, "18 days left", "18 days left"},
            {{2017, 1, 24}, "4 days left", "4 days left"},
            {{2017, 1, 24, 0, 0, 1}, "3:23:59:59", "95:59:59"},
            {{2017, 1, 27, 23, 59, 55}, "00:00:05", "00:00:05"},
        };
        for (const auto& [time, window, button] : cases) {
            event().hide(false);
            // Takes the old button off the map, so that openSeason builds one for the new date.
            findButton("mcChristmasButton")->parent()->destroy();
            Steps::setDate(time.date());
            Events::openSeason();
            EXPECT_EQ(buttonTimer(), button);
            event().show();
            ASSERT_TRUE(wait([] { return event().view != nullptr; }));
            EXPECT_EQ(windowText("$timer"), window);
        }
        // Runs past the last five seconds: window and button must go by themselves and leave a map
        // that works.
        Steps::advance(6);
        EXPECT_FALSE(event().view);
        EXPECT_FALSE(findButton("mcChristmasButton"));
        expectWorkingMap();
    });
}

// The next level follows the highest one with a win, and numbers may come as text. In the last
// case a win at 20 gives 21 as the next level, while the completed ones stay at 4, because level 5
// has a record without a win.
TEST(SeasonRecords, TellTheNextLevelAndTheCompletedOnes) {
    const struct {
        const char* records;
        int next, completed;
    } cases[] = {
        {"[]", 1, 0},
        {R"([{"level_id": 1, "wins": 1}, {"level_id": "2", "losses": 3}])", 2, 1},
        {R"([{"level_id": 1, "wins": 1}, {"level_id": 2, "wins": "1"}])", 3, 2},
        {R"([{"level_id": 20, "wins": 1}, {"level_id": 5}])", 21, 4},
    };
    for (const auto& [records, next, completed] : cases) {
        ChristmasEventModel model;
        model.deserialize(Value::Object{{"event_level", Json::read(records)}});
        EXPECT_EQ(model.getMaxLevel(), next) << records;
        EXPECT_EQ(model.getCompleted(), completed) << records;
    }
}

/*
 * Checks the daily prize ladder from the outside: starts the game as a guest or with an account,
 * moves the clock, taps the prize window and compares the gold. A player object stands for one
 * phone, and its successive play calls are starts of the game on the same saved data, so what one
 * start stores the next one finds. The clock and the TestServer outlive these starts, and the
 * tests change them in between to let days pass or take the server away. Signing in takes a start
 * of its own, which stores the access token before the start that is tested.
 */
#include "base/language/LanguageController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelController.h"
#include "harness/TestServer.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "runtime/time/LocalTime.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Guest.h"

namespace {

int gold() { return UserDataController::getInstance().model.coins; }

// Fractions and negative hours work too, so the clock can also go back. One hour is 3'600'000 ms:
// passHours(25) adds 90'000'000 to the current date.
void passHours(double hours) { Steps::setDate({Steps::date().milliseconds + hours * 3'600'000}); }

// Lets the game run for 2.5 seconds before it looks, so each call spends game time. It does not
// tap, so a test can open the ladder and leave the prize uncollected.
bool ladderOpens() {
    Steps::advance(2.5);
    return findButton("$button");
}

// Has 1000 gold bars and has never seen the ladder.
struct Newcomer : Guest {
    explicit Newcomer(int level) : Guest(level) {
        // The record is removed in a start of its own, so the start under test begins without one.
        play([] { SharedObjectPersist::getInstance().removeData(States::USER_DATA_DAILY); });
    }
};

}

TEST(DailyPrize, IsForPlayersAboveLevelFive) {
    Newcomer(5).play([] { EXPECT_FALSE(ladderOpens()); });
}

TEST(DailyPrize, IsPaidOnceHoweverOftenItIsTappedAndWheneverTheGameDies) {
    // The game dies 0.05, 0.5 or 3 seconds after the taps. Before one second the gold still reads
    // 1000, yet the next start has 1025 in all three cases, so the prize has to be stored well
    // before it shows in the player's gold.
    for (const double lifetime : {0.05, 0.5, 3.0}) {
        SCOPED_TRACE(lifetime);
        const Newcomer guest(6);
        guest.play([] { ASSERT_TRUE(ladderOpens()); });  // and is left alone: it comes again
        guest.play([&] {
            ASSERT_TRUE(ladderOpens());
            const Point button = middleOf(*findButton("$button"));
            // Both taps go to a point taken beforehand, with no step in between, so the second one
            // does not depend on finding the button again. Paying for both would give 1050.
            for (int taps = 0; taps < 2; taps++) {
                Stage::get().touch(Touch::began, 0, button);
                Stage::get().touch(Touch::ended, 0, button);
            }
            Steps::advance(lifetime);
            EXPECT_EQ(gold(), lifetime < 1 ? 1000 : 1025);
            pullThePlug();
        });
        guest.play([] {
            EXPECT_FALSE(ladderOpens());
            EXPECT_EQ(gold(), 1025);
        });
    }
}

TEST(DailyPrize, GrowsFromDayToDay) {
    const Newcomer guest(6);
    // Equal bounds demand an exact prize, while the fifth step may pay from 90 to 109. After it
    // the ladder begins again at 25, and so it does after 49 hours away, where 25 hours lead to
    // the next step.
    const struct {
        double hoursAway;
        int least, most;
    } starts[] = {{0, 25, 25}, {25, 35, 35}, {25, 40, 40}, {25, 55, 55}, {25, 90, 109}, {25, 25, 25}, {25, 35, 35}, {49, 25, 25}};
    for (const auto& start : starts) {
        passHours(start.hoursAway);
        guest.play([&] {
            // The gold adds up over all starts of the one guest, so only the difference tells what
            // this day has paid.
            const int before = gold();
            ASSERT_TRUE(ladderOpens());
            press("$button");
            Steps::advance(2);
            EXPECT_GE(gold() - before, start.least);
            EXPECT_LE(gold() - before, start.most);
        });
    }
}

TEST(DailyPrize, ComesEachDayAlsoToAGameThatStaysOpen) {
    TestServer server;
    // Noon is twelve hours from midnight on either side, so the few seconds that the game runs do
    // not change the calendar day.
    Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .hours = 12}.date());
    // A failed ASSERT leaves only this lambda, and the test that called it goes on.
    const auto expectPrize = [](int prize) {
        const int before = gold();
        ASSERT_TRUE(ladderOpens());
        press("$button");
        Steps::advance(2);
        EXPECT_EQ(gold() - before, prize);
    };
    // Announces the way into a level and back without playing one. This gives a game that stays
    // open the occasion to offer the next day's prize.
    const auto comeBackToMap = [] {
        for (const auto screen : {Screen::GAME, Screen::MAP})
            EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, screen));
    };
    for (const bool isSignedIn : {false, true}) {
        SCOPED_TRACE(isSignedIn);
        const Newcomer player(6);
        if (isSignedIn) {
            player.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
            server.seed("Ana", {.level = 6, .gold = 1000, .hasDailyPrizes = true});
            server.connect();
        }
        player.play([&] {
            for (const int prize : {25, 35, 40}) {
                expectPrize(prize);
                comeBackToMap();
                EXPECT_FALSE(ladderOpens()) << "a second one on the same day";
                passHours(24);
                comeBackToMap();
            }
        });
        // The last comeBackToMap of the loop fell on the fourth day, and its prize was left
        // uncollected. Three days later that step still stands and pays 55, whereas 49 hours with
        // the game closed lead back to 25 in GrowsFromDayToDay.
        passHours(72);
        player.play([&] { expectPrize(55); });
    }
}

TEST(DailyPrize, ComesOnTheDayAfterAClockThatWasAheadIsSetRight) {
    constexpr double YEAR = 365 * 24;
    TestServer server;
    for (const bool isSignedIn : {false, true}) {
        SCOPED_TRACE(isSignedIn);
        Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .hours = 12}.date());
        const Newcomer player(6);
        if (isSignedIn) {
            player.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
            server.seed("Ana", {.level = 6, .gold = 1000, .hasDailyPrizes = true});
            server.connect();
        }
        // The prize is taken with the clock 8760 hours ahead, so once the clock is back the stored
        // date lies in the future. That day stays closed, but 25 hours later the second step is
        // due. A ladder that waited for the stored date would stay shut for a year.
        passHours(YEAR);
        player.play([] {
            ASSERT_TRUE(ladderOpens());
            press("$button");
            Steps::advance(2);
        });
        passHours(-YEAR);
        player.play([] { EXPECT_FALSE(ladderOpens()); });
        passHours(25);
        player.play([] {
            ASSERT_TRUE(ladderOpens());
            press("$button");
            Steps::advance(2);
            EXPECT_EQ(gold(), 1000 + 25 + 35);
        });
    }
}

TEST(DailyPrize, ComesOnceADayToAPhoneWhoseClockIsAnotherThanTheServers) {
    for (const int daysAhead : {-30, -1, 1, 30}) {
        SCOPED_TRACE(daysAhead);
        Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .hours = 12}.date());
        TestServer server;
        // In milliseconds and with the opposite sign: when the phone is 30 days ahead, the server
        // is 2'592'000'000 ms behind it.
        server.faults.clock = -daysAhead * 86'400'000.0;
        server.seed("Ana", {.level = 6, .gold = 1000, .hasDailyPrizes = true});
        // The server's time is in milliseconds, the record's in seconds. A prize taken one day
        // before the server's own present makes the second step due, whatever the phone's date
        // says, hence 35 and then 40.
        server.account().set("daily", Value::Object{{"days", 1}, {"last", server.state().now.milliseconds / 1000 - 86400}});
        const Newcomer player(6);
        player.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
        server.connect();
        for (const int prize : {35, 40}) {
            player.play([&] {
                const int before = gold();
                ASSERT_TRUE(ladderOpens());
                press("$button");
                Steps::advance(2);
                EXPECT_EQ(gold() - before, prize);
            });
            player.play([] { EXPECT_FALSE(ladderOpens()); });
            // With the server gone, the phone has to know from its own data that today's prize is
            // taken. The 1 hour here and the 23 below make up the day to the next step.
            server.faults.isGone = true;
            passHours(1);
            player.play([] { EXPECT_FALSE(ladderOpens()) << "without the server"; });
            server.faults.isGone = false;
            passHours(23);
        }
    }
}

// Another device has taken the account to the third step, and the server tells of it when this one's window is already open.
TEST(DailyPrize, IsPaidAsItWasShownAndLeavesTheAccountItsLadder) {
    for (const bool isTaken : {false, true}) {
        SCOPED_TRACE(isTaken);
        Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .hours = 12}.date());
        TestServer server;
        server.seed("Ana", {.level = 6, .gold = 1000, .hasDailyPrizes = true});
        const Newcomer player(6);
        player.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
        server.connect();
        // Opens the first step without collecting it, so the phone has a record at step 1 before
        // the account moves on.
        player.play([] { EXPECT_TRUE(ladderOpens()); });
        // The third step was taken either just now or a day ago, and both cases must end alike.
        const double last = Steps::date().milliseconds / 1000 - (isTaken ? 0 : 86400);
        server.account().set("daily", Value::Object{{"days", 3}, {"last", last}});
        // These answers come later than the 2.5 seconds that ladderOpens takes, so the window
        // already stands at step 1 when the account's step arrives beneath it.
        server.faults.delays = {{"login/in", 4500}, {"object/find", 4500}};
        player.play([] {
            const auto getStep = [] { return UserDataController::getInstance().model.getDaily()["days"].toInt(); };
            ASSERT_TRUE(ladderOpens());
            EXPECT_EQ(getStep(), 1);
            ASSERT_TRUE(wait([&] { return getStep() > 1; }, 10));
            press("$button");
            Steps::advance(8);
            // The window showed the first step, so it pays that step's 25 although the record has
            // moved on meanwhile.
            EXPECT_EQ(gold(), 1025);
            EXPECT_FALSE(findButton("$button"));
        });
        EXPECT_EQ(server.account().gold(), 1025);
        passHours(24);
        // Paying the first step must not set the account back: the next day it stands at 4,
        // following its own 3, and not at 2.
        EXPECT_EQ(server.call("Ana", "object/find", Value::Object{{"data", "user"}})["user"].at(0)["daily"]["days"], 4);
    }
}

// The server counts an account's days, and may go beyond five. Each such day shows and pays as the fifth.
TEST(DailyPrize, OfAnAccountIsAsTheServerCounts) {
    for (const bool isTaken : {false, true}) {
        SCOPED_TRACE(isTaken);
        Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .hours = 12}.date());
        TestServer server;
        server.seed("Ana", {.level = 6, .gold = 1000, .hasDailyPrizes = true});
        const Newcomer player(6);
        player.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
        server.connect();
        Value record = server.call("Ana", "object/find", Value::Object{{"data", "user"}})["user"].at(0);
        const double last = Steps::date().milliseconds / 1000 - (isTaken ? 3600 : 86400);
        // Flag and date are sent as text here. An hour before noon is still today, and 86400
        // seconds before it is yesterday, which decides whether the ladder is due.
        record.set("daily", Value::Object{{"days", 8}, {"received", Text::of(isTaken)}, {"last", Text::of(last)}});
        server.faults.replies["user"] = Value::List(1, record);
        player.play([] { Steps::advance(1); });
        const auto collect = [] {
            const int before = gold();
            press("$button");
            Steps::advance(2);
            // 90 is the least that the fifth step pays, so day 8 must not fall back to a lower
            // one.
            EXPECT_GE(gold() - before, 90);
        };
        player.play([&] {
            ASSERT_EQ(ladderOpens(), !isTaken);
            if (!isTaken) collect();
        });
        // From here on the phone counts alone: the day that is taken stays closed, and 24 hours
        // later the ladder opens and pays without any answer from the server.
        server.faults.isGone = true;
        player.play([] { EXPECT_FALSE(ladderOpens()) << "without the server"; });
        passHours(24);
        player.play([&] {
            ASSERT_TRUE(ladderOpens());
            collect();
        });
    }
}

TEST(DailyPrize, HoldsTheMapAndTheLevelsWindowUntilItIsCollected) {
    Newcomer(6).play([] {
        auto& levels = LevelController::getInstance();
        // The level's window is asked for first and still has to wait behind the ladder, which the
        // back key must not dismiss.
        levels.showDetail("6");
        ASSERT_TRUE(ladderOpens());
        Device::onBackKey.call();
        Steps::advance(2);
        EXPECT_FALSE(levels.detail || MobileMapScreen::isEnable);
        press("$button");
        EXPECT_TRUE(wait([&] { return levels.detail != nullptr; }, 2.5)) << "when its gold has been counted";
    });
}

TEST(DailyPrize, NamesItsDaysAndTicksOffThePastOnes) {
    // No game is started in this test, so the package and the language are set by hand before the
    // view is filled.
    Files::package = "build/package";
    LanguageController::init("en");
    const struct {
        int today;
        int dayOfMarch;  // the 3rd is a Monday
        const char* boxes;
    } cases[] = {
        {1, 7, "Today Tomorrow Sunday Monday Tuesday "},
        {3, 3, "Saturday✓ Yesterday✓ Today Tomorrow Wednesday "},
        {5, 2, "Wednesday✓ Thursday✓ Friday✓ Yesterday✓ Today "},
    };
    for (const auto& [today, day, expected] : cases) {
        // Months count from 0, so 2 is March. With the fifth step on Sunday the 2nd, the first box
        // lies four days back, on Wednesday the 26th of February, so the names have to hold across
        // the end of a month.
        Steps::setDate(LocalTime{.year = 2025, .month = 2, .day = day, .hours = 12}.date());
        const auto clip = DailyRewardView::fill(today);
        std::string boxes;
        for (int number = 1; number <= DailyRewardView::DAYS; number++) {
            auto& box = clip->clip(Text::join("$day_0", number));
            boxes += box.text("$day").text() + (box.child("$check").visible ? "✓ " : " ");
        }
        EXPECT_EQ(boxes, expected);
    }
}

TEST(DailyPrize, ReachesTheAccountAfterAKillAndGoesOnFromThere) {
    const Guest guest(6);
    guest.play([] {
        SharedObjectPersist::getInstance().removeData(States::USER_DATA_DAILY);
        States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token());
    });
    TestServer server;
    Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .hours = 12}.date());
    server.seed("Ana", {.level = 6, .gold = 1000, .hasDailyPrizes = true});
    server.connect();
    guest.play([&] {
        ASSERT_TRUE(ladderOpens());
        // The server goes before the tap and the game 0.1 seconds after it, so the account can
        // learn of this prize only from what the phone has kept.
        server.faults.isGone = true;
        press("$button");
        Steps::advance(0.1);
        pullThePlug();
    });
    guest.play([] { EXPECT_FALSE(ladderOpens()); });
    EXPECT_EQ(server.account().gold(), 1025);

    passHours(25);
    guest.play([&] {
        ASSERT_TRUE(ladderOpens());
        press("$button");
        Steps::advance(3);
        for (const auto* service : {"object/remove_daily_reward_notification", "object/add_daily_reward_notification"})
            EXPECT_EQ(server.callsOf(service).size(), 1u);
    });
    // The second step adds 35 to the 1025, so the first prize was neither lost nor paid twice.
    EXPECT_EQ(server.account().gold(), 1060);
}

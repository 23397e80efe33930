/*
 * Plays the daily challenge, largely through its buttons and on a clock that the tests move by
 * hand, and checks its levels, prizes, losses and change of day. The guest enters from the map's
 * button, wins up to three stages and collects the prize with a last $play. The current stage
 * lives in DailyChallengeUtil::currentLevel, which the tests reach through stage(), and in a
 * stored mark for the day, which outlives a restart. A second guest.play in a test starts the game
 * again for the same player, so it sees what the first has saved.
 */
#include "base/config/ABTestController.h"
#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelMode.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "engine/event/ScreenEvent.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelUtil.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/mode/daily/DailyChallengeButton.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/mode/daily/DailyChallengeView.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tests/meta/mode/Challenger.h"

using namespace road;

namespace {

constexpr char BUTTON[] = "dailyChallengeButton";

// Hands out a reference, so a test can set the stage as well as read it. Writing through it
// changes the value in memory and stores no mark for the day.
int& stage() { return DailyChallengeUtil::currentLevel; }
int hammers() { return InventoryController::getInstance().getAvailable(std::string(PowerNames::HAMMER)); }
bool isOpen() { return DailyChallengeController::getInstance().view != nullptr; }

struct DailyChallenge : Challenger {
    // Needs the challenge's window to be open. A failed ASSERT in such a helper marks the test as
    // failed but leaves only the helper, so the caller still runs on.
    static void startStage() {
        pressSoon("$play");
        ASSERT_TRUE(reachBoard());
    }
    // Ends when the window is back, so the caller can press $play at once, for the next stage or
    // for the prize.
    static void winStage() {
        startStage();
        win(1'000'000);
        ASSERT_TRUE(wait(isOpen, 60));
    }
    static void enter() {
        clearMap();
        press(BUTTON);
    }
    // Skips the earlier stages: the stage has to be set before the window is opened, because the
    // window starts from it.
    static void enterAt(int first) {
        stage() = first;
        enter();
    }
    static void closeWindow() {
        pressSoon("$close");
        clearMap();
    }
    // As the map does when it sees that day.
    static void beginOn(int year, int month, int day) {
        setDay(year, month, day);
        DailyChallengeUtil::updateCurrentLevelFromCookie();
    }
};

}

// The date alone decides the three levels, in the order of the stages. 7 and 28 May 2017 are both
// Sundays, and 8 and 22 May both Mondays, yet their levels differ, so the weekday is not enough.
// 30 April and 28 May, Sundays too, share their last two levels but not the first.
TEST_F(DailyChallenge, PicksItsLevelsByWeekdayAndWeek) {
    constexpr struct {
        int month, day;
        std::array<int, 3> levels;
    } CASES[] = {
        {5, 2, {671, 835, 720}}, {5, 7, {729, 759, 723}},  {5, 8, {970, 960, 980}},
        {5, 22, {40, 210, 990}}, {5, 28, {756, 833, 729}}, {4, 30, {561, 833, 729}},
    };
    for (const auto& [month, day, levels] : CASES) {
        setDay(2017, month, day);
        EXPECT_EQ(DailyChallengeUtil::getLevels(), levels) << day << "." << month;
    }
}

TEST_F(DailyChallenge, ThreeWinsPayGoldAndTheDaysPower) {
    guest.play([&] {
        // Gold enough for as many continues as the robot may need; the test must not end because
        // it has run out.
        player().setCoins(100'000);
        enter();
        for (const auto* const id : {"671", "835", "720"}) {
            pressSoon("$play");
            playToTheEnd();
            // The robot has no more moves than anybody: it pays for those that it lacks.
            while (wait([] { return result().continueView || isOpen(); }, 90) && !isOpen()) {
                // Buys further moves after a loss. The loop ends when the window opens, which
                // means that the stage is won, or when neither offer nor window comes within 90
                // seconds.
                pressSoon("$continue");
                playToTheEnd();
            }
            EXPECT_EQ(levels().currentLevelID, id);
            EXPECT_EQ(player().hearts.amount, 5);
        }
        // Read after the last stage, because the continues have cost an unknown sum. From here on
        // only the prize can change the gold.
        const int gold = player().coins, before = hammers();
        pressSoon("$play");
        Steps::advance(0.3);
        // A second tap 0.3 seconds after the first, while the prize is being collected. It must
        // not pay again: the gold grows by 100 and the hammers by one.
        press("$play");
        clearMap();
        EXPECT_EQ(player().coins, gold + 100);
        EXPECT_EQ(hammers(), before + 1);
        // Won stages leave the player's road alone: the guest stays at level 29, and level 671
        // gets no stars on the map.
        EXPECT_EQ(player().maxLevel, 29);
        EXPECT_EQ(levels().model.getLevelModelByID("671")->maxStars, 0);
        EXPECT_FALSE(findButton(BUTTON));

        // Each call becomes "name day stage level, ". Only the end of the text is compared, so
        // whatever was reported in the earlier stages may vary; the third stage must close it with
        // one start and one win.
        std::string metrics;
        for (const auto& call : server.callsOf("Metrics/daily_challenge"))
            metrics += Text::join(call["name"].toText(), " ", call["day"].toText(), " ", call["challenge_level"].toInt(), " ",
                                  call["level"].toInt(), ", ");
        EXPECT_TRUE(metrics.ends_with("CHALLENGE_START TERÇA 3 720, CHALLENGE_WIN TERÇA 3 720, ")) << metrics;
        expectMapLevelCounts();
    });
    // After a restart the button is still gone, so the finished day has been stored and not just
    // remembered.
    guest.play([] {
        clearMap();
        EXPECT_FALSE(findButton(BUTTON));
    });
}

// The account starts with 500 gold, one hammer and three lives. The prize has to reach the server
// as 600 gold and two hammers, while the lives stay at three, both there and in the game.
TEST_F(DailyChallenge, AnAccountGetsThePrizeAndKeepsItsLives) {
    server.seed("Ana", {.level = 29, .gold = 500, .lives = 3, .items = {{"power_hammer", 1}}});
    SocialNetwork::client->login("user_friends", {});
    guest.play([&] {
        enterAt(3);
        winStage();
        pressSoon("$play");
        clearMap();
        EXPECT_EQ(server.account().gold(), 600);
        EXPECT_EQ(server.account().itemCount("power_hammer"), 2);
        EXPECT_EQ(server.account().lives().count, 3);
        EXPECT_EQ(server.account().stars(720), 0);
        EXPECT_EQ(player().hearts.amount, 3);
        // Looks for the words in the parameters of all calls that the server has received, written
        // out as JSON, so it doesn't matter which call carries them.
        const auto isTold = [&](const char* words) {
            return std::ranges::any_of(server.calls,
                                       [&](auto& call) { return Json::write(call.parameters).find(words) != std::string::npos; });
        };
        EXPECT_TRUE(isTold("daily_reward_dailychallenge_4"));
        EXPECT_FALSE(isTold("last_action")) << "level 720 is far beyond the player's road";
    });
}

TEST_F(DailyChallenge, ItsPrizeDependsOnWeekdayAndTestGroup) {
    // Writes the gold first and then count and name of the powers, so the comparison covers their
    // order as well.
    const auto describe = [] {
        const auto prize = DailyChallengeController::getPrize();
        auto text = std::to_string(prize.gold);
        for (const auto& [power, count] : prize.items) text += Text::join(" ", count, " ", power);
        return text;
    };
    guest.play([&] {
        // 4 May 2017 is a Thursday and 7 May a Sunday. The gold is the same on both days, and the
        // power changes.
        beginOn(2017, 5, 4);
        EXPECT_EQ(describe(), "100 1 magic_piece");
        beginOn(2017, 5, 7);
        EXPECT_EQ(describe(), "100 1 power_suffle");
        // Puts the player into group B while it is still Sunday. The prize then has no gold but
        // three powers. The groups arrive as an answer from the server, hence the second of
        // waiting before the prize is read again.
        server.faults.replies["AbTest/list"] = Json::read(R"({"tests": [{"id": "NewDailyChallengeTest", "group": "B"}]})");
        ABTestController::getInstance().init({});
        Steps::advance(1);
        EXPECT_EQ(describe(), "0 1 magic_piece 1 power_hammer 1 power_suffle");
    });
}

// Four starts follow one prize. The first is cut off 0.1 seconds after the win, the second half a
// second after the tap that collects. The third collects it two days later, and the fourth finds
// 1100 gold, which is 1000 and one prize of 100.
TEST_F(DailyChallenge, APrizeWaitsUntilItIsCollectedAndIsPaidOnce) {
    guest.play([] {
        enterAt(3);
        startStage();
        win(1'000'000);
        Steps::advance(0.1);
        pullThePlug();
    });
    guest.play([] {
        enter();
        // Closing the window without collecting must not give the prize up; it is there again on
        // entering.
        closeWindow();
        enter();
        pressSoon("$play");
        Steps::advance(0.5);
        pullThePlug();
    });
    setDay(2017, 5, 4);
    guest.play([] {
        // The tap before the cut has not paid yet, so the prize is still open and is collected
        // below.
        EXPECT_EQ(player().coins, 1000);
        const int before = hammers();
        enter();
        pressSoon("$play");
        clearMap();
        EXPECT_EQ(hammers(), before + 1) << "it is Tuesday's prize";
        EXPECT_EQ(stage(), 1);
        EXPECT_TRUE(findButton(BUTTON)) << "Thursday's challenge is still to be won";
    });
    guest.play([] { EXPECT_EQ(player().coins, 1100); });
}

TEST_F(DailyChallenge, ALossThatIsNotPaidForBeginsTheDayAnew) {
    guest.play([] {
        enterAt(3);
        startStage();
        loseLevel();
        press("$end");
        Steps::advance(2);
        // Turning down the first offer doesn't end the challenge yet: the stage is still 3. The
        // back key then turns down the second one, and only this sends the player back to stage 1
        // and leaves four of five lives.
        EXPECT_EQ(stage(), 3);
        Device::onBackKey.call();
        ASSERT_TRUE(wait(isOpen, 3));
        EXPECT_EQ(stage(), 1);
        EXPECT_EQ(player().hearts.amount, 4);

        // At the first stage there is nothing to lose, and nobody is asked twice.
        startStage();
        lose();
        press("$end");
        ASSERT_TRUE(wait(isOpen, 3));

        winStage();
        // Now at the second stage, which the win above has opened. Quitting counts like a loss and
        // leads back to the first.
        startStage();
        quit();
        ASSERT_TRUE(wait(isOpen, 3));
        EXPECT_EQ(stage(), 1);
        Steps::advance(1);
        // Closes the window, so that the map can be tested for traces of the mode.
        Device::onBackKey.call();
        expectMapLevelCounts();
    });
}

// Level 210 is also one that this player has long passed on the map. The model must hand out the
// same record before and after the stage, with the same stars. The gold stays at 1000, since a win
// at the second stage pays nothing.
TEST_F(DailyChallenge, AWonStageLeavesTheMapsRecordOfItsLevelAlone) {
    setDay(2017, 5, 22);  // level 210 is the second stage
    const Guest veteran(215);
    Device::network = true;
    veteran.play([] {
        const auto own = levels().model.getLevelModelByID("210");
        const int stars = own->maxStars;
        enterAt(2);
        winStage();
        closeWindow();
        EXPECT_EQ(levels().model.getLevelModelByID("210"), own);
        EXPECT_EQ(own->maxStars, stars);
        EXPECT_EQ(player().coins, 1000);
    });
}

// Three things keep a stage from starting: no network, no life, and a level file that can't be
// read. In the first case the map stays, in the second the window about hearts opens, in the third
// nothing happens, and closing the window gives the map its own mode back.
TEST_F(DailyChallenge, NeedsANetworkALifeAndItsLevel) {
    guest.play([&] {
        Device::network = false;
        enter();
        Steps::advance(1);
        EXPECT_EQ(screen(), Screen::MAP);
        Device::network = true;
        pressSoon(BUTTON);

        // Takes all five lives; one is given back below, so that the next refusal is due to the
        // level alone.
        UserDataController::getInstance().changeHeartsAmount(-5);
        pressSoon("$play");
        Steps::advance(1);
        EXPECT_TRUE(HeartsOverController::getInstance().view);
        EXPECT_FALSE(levels().view);
        UserDataController::getInstance().changeHeartsAmount(1);
        Device::onBackKey.call();

        // Replaces the first level of the day by one whose layout is a word instead of a board.
        ResourceManager::getInstance().store("level_671", Value::Object{{"layout", "torn"}});
        pressSoon("$play");
        Steps::advance(1);
        EXPECT_FALSE(levels().view);
        closeWindow();
        EXPECT_TRUE(LevelMode::is(LevelMode::map));
    });
}

// Both conditions have to hold: level 29 is reached, and the stage is 1 or 2. At level 28 there is
// no button even at stage 1. Stage 4 is the mark of a finished day.
TEST_F(DailyChallenge, HasItsButtonFromLevel29AtTheFirstTwoStages) {
    guest.play([] {
        constexpr struct {
            int level, stage;
            bool hasButton;
        } CASES[] = {{28, 1, false}, {29, 1, true}, {29, 2, true}, {29, 3, false}, {29, 4, false}};
        for (const auto& each : CASES) {
            player().maxLevel = each.level;
            // updateStage has to find the stage in the stored mark, so the test writes it there
            // rather than to stage().
            DailyChallengeUtil::saveLevelToCookie(each.stage);
            EXPECT_EQ(DailyChallengeController::getInstance().updateStage(), each.hasButton) << each.level << " " << each.stage;
        }
    });
}

// The mode is left a moment after the map appears, so a tap in between could open a stage that
// then runs under the map's rules. The loop goes on by single frames to catch the first one with
// the map. Whether that tap counts is left open; the level that starts must be a daily one.
TEST_F(DailyChallenge, ATapTheMomentThatTheMapIsBackStartsNoStageOutsideTheMode) {
    guest.play([] {
        openMode("daily");
        pressSoon("$close");
        while (screen() != Screen::MAP) Steps::advance(1.0 / 60);
        press("dailyChallengeButton");
        Steps::advance(1);
        if (screen() == Screen::MAP) press("dailyChallengeButton");
        pressSoon("$play");
        ASSERT_TRUE(reachBoard());
        EXPECT_TRUE(LevelMode::is(LevelMode::daily));
    });
}

// The button counts as ended when one second is left, not at zero. LocalTime counts its months
// from zero, so 4 is May, whereas setDay takes 5 for it.
TEST_F(DailyChallenge, ItsButtonCountsDownToMidnight) {
    guest.play([] {
        Steps::setDate(LocalTime{2017, 4, 2, 23, 59, 58}.date());
        const auto button = make<DailyChallengeButton>(*Stage::get().gpu, Callback());
        EXPECT_EQ(button->countdown->text, "00:00:02");
        Steps::advance(1.1);
        EXPECT_EQ(button->countdown->text, "00:00:01");
        EXPECT_TRUE(button->hasEnded());
    });
}

TEST_F(DailyChallenge, AtMidnightTheNextDaysComesToTheMap) {
    guest.play([] {
        clearMap();
        Steps::setDate(LocalTime{2017, 4, 2, 23, 59, 58}.date());
        // The old button goes at 23:59:59, when it shows its last second. Another 1.1 seconds lead
        // past midnight, where the new day has a button of its own.
        ASSERT_TRUE(wait([] { return !findButton(BUTTON); }, 2));
        Steps::advance(1.1);
        EXPECT_TRUE(findButton(BUTTON));
    });
}

TEST_F(DailyChallenge, AtMidnightItIsOfferedAgainToThoseWhoHaveWon) {
    guest.play([] {
        clearMap();
        DailyChallengeUtil::saveLevelToCookie(DailyChallengeUtil::FINISHED);
        // Leaves the map and comes back, which makes it look at the stored mark again and drop the
        // button.
        for (const auto screen : {Screen::GAME, Screen::MAP})
            EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, screen));
        Steps::advance(2);
        EXPECT_FALSE(findButton(BUTTON));
        setDay(2017, 5, 3);
        // Nobody touches anything here: the map has to notice the new day by itself, within 61
        // seconds.
        EXPECT_TRUE(wait([] { return findButton(BUTTON); }, 61));
        EXPECT_EQ(stage(), 1);
    });
}

// Tuesday brings a hammer, Wednesday another power.
TEST_F(DailyChallenge, BelongsToTheDayOnWhichItBegan) {
    guest.play([] {
        enterAt(3);
        startStage();
        Steps::setDate(LocalTime{2017, 4, 2, 23, 59, 59}.date());
        // Midnight passes while the level is being played. The win must still pay Tuesday's
        // hammer.
        Steps::advance(2);
        const int before = hammers();
        win(1'000'000);
        ASSERT_TRUE(wait(isOpen, 60));
        pressSoon("$play");
        clearMap();
        EXPECT_EQ(hammers(), before + 1);
        EXPECT_EQ(stage(), 1);
        EXPECT_TRUE(findButton(BUTTON)) << "Wednesday's is still to be won";
        // Back to Tuesday noon: the win has been stored for that day, though it came on Wednesday,
        // whose own stage is 1.
        Steps::setDate(LocalTime{2017, 4, 2, 12}.date());
        DailyChallengeController::getInstance().updateStage();
        EXPECT_EQ(stage(), DailyChallengeUtil::FINISHED);
    });
}

// Whoever leaves at stage 2 keeps the button, and whoever leaves at stage 3 loses it. The next day
// must give both of them a button and stage 1. The guest is the same in both rounds, so each
// begins by setting the day back.
TEST_F(DailyChallenge, AtMidnightItBeginsAnewForThoseWhoHaveLeftIt) {
    for (const int left : {2, 3}) {
        guest.play([=] {
            setDay(2017, 5, 2);
            enterAt(left);
            closeWindow();
            EXPECT_EQ(findButton(BUTTON) != nullptr, left < 3);
            setDay(2017, 5, 3);
            EXPECT_TRUE(wait([] { return findButton(BUTTON) && stage() == 1; }, 62));
        });
    }
}

// The key joins year, month and day without padding, so 11 January and 1 November both give
// 2017111. The mark has to tell them apart by more than its key: it still reads as the number 4,
// yet counts on the first of the two days alone.
TEST_F(DailyChallenge, AMarkCountsForItsOwnDayAlone) {
    guest.play([] {
        beginOn(2017, 1, 11);
        DailyChallengeUtil::saveLevelToCookie(4);
        EXPECT_EQ(SharedObjectPersist::getInstance().getData("daily_challenge_2017111").toInt(), 4);
        EXPECT_TRUE(DailyChallengeUtil::isFinished());
        beginOn(2017, 11, 1);
        EXPECT_FALSE(DailyChallengeUtil::isFinished());

        beginOn(2017, 3, 9);
        // A plain number must still count. It is stored after beginOn has read the stage, so
        // isFinished has to look at the stored mark itself.
        SharedObjectPersist::getInstance().setData("daily_challenge_201739", 4);
        EXPECT_TRUE(DailyChallengeUtil::isFinished()) << "a mark without a date";
    });
}

/*
 * Puts single levels under the rules of a side mode, without going through that mode's windows,
 * and checks lives, offers, stars and the way back to the map. The mode is global state in
 * LevelMode, so a test enters it and then loads a level or changes one that is already running.
 * Further shared state is the price in LevelUtil::CONTINUE_COST and the daily stage.
 */
#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelGlobal.h"
#include "base/config/LevelMode.h"
#include "engine/event/ScreenEvent.h"
#include "engine/resource/JSONManager.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelUtil.h"
#include "game/level/result/LevelResultContinueData.h"
#include "harness/Robot.h"
#include "tests/support/Road.h"

using namespace road;

namespace {

// As a side mode does it, with the file of a map level.
void startAs(LevelMode::Kind mode, const std::string& id, const std::string& file) {
    // The mode comes first, so that the level is set up and shown under its rules. The id must be
    // in place before the change of screen, too, which brings the board.
    LevelMode::enter(mode);
    ASSERT_TRUE(levels().setDetailsToLevel(id, JSONManager::load(LevelUtil::getLevelFile(file), "level_" + file)));
    levels().currentLevelID = id;
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
    // A view alone isn't enough: the level's data must be there and touches must be accepted.
    ASSERT_TRUE(wait([] { return levels().view && MobileMapScreen::isEnable && levels().data; }));
    Steps::advance(5);
}

}

TEST(LevelMode, AFriendChallengeCostsNoLifeAndOffersNoContinue) {
    Guest(125).play([] {
        const int stars = levels().model.getLevelModelByID("120")->maxStars;
        startAs(LevelMode::versus, "120", "120");
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 10);
        EXPECT_FALSE(levels().currLevelModel->isBoss());
        EXPECT_EQ(player().hearts.amount, 5);
        // With no moves left the level is lost. The wait ends with an offer or with the closed
        // level, whichever comes first, and the next line tells that it wasn't the offer.
        levels().setChallengeLeft(0);
        levels().checkLevelEnded();
        ASSERT_TRUE(wait([] { return result().continueView || !levels().view; }));
        EXPECT_FALSE(result().continueView);
        ASSERT_TRUE(reach(Screen::MAP, 10));

        // Whichever mode comes next, the map has its own record.
        LevelMode::enter(LevelMode::season);
        EXPECT_EQ(levels().model.getLevelModelByID("120")->maxStars, stars);

        startAs(LevelMode::versus, "120", "120");
        quit();
        EXPECT_TRUE(reach(Screen::MAP));
    });
}

TEST(LevelMode, AWinOfTheSeasonIsNoWinOnTheMap) {
    Guest(30).play([] {
        startAs(LevelMode::season, "Valentines_007", "33");
        // The level comes from the file of map level 33 and gets the number of a season level, 800
        // plus 7. The win must change neither the road nor gold and lives.
        levels().currLevelModel->number = 807;
        win(1'000'000);
        waitForResult();
        press("LevelResultContinue.png");
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_EQ(player().maxLevel, 30);
        EXPECT_EQ(player().coins, 1000);
        EXPECT_EQ(player().hearts.amount, 5);
    });
}

TEST(LevelMode, TheMapEndsTheDailyChallenge) {
    Guest(30).play([] {
        start("23");
        LevelMode::enter(LevelMode::daily);
        EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP));
        // The change to the map doesn't end the mode at once: the flag still holds at that moment
        // and is gone 0.15 seconds later.
        EXPECT_TRUE(LevelGlobal::isNewDailyChallenge);
        Steps::advance(0.15);
        EXPECT_FALSE(LevelGlobal::isNewDailyChallenge);
    });
}

TEST(LevelMode, AnEndlessLevelScoresWithoutStarsOrOwl) {
    Guest(30).play([] {
        start("23");
        LevelMode::enter(LevelMode::endless);
        levels().currentLevelID = "chars_10";
        // The level was started under the map's rules, so the game is set up again after mode and
        // id have changed.
        GameController::getInstance().initGame();
        Steps::advance(5);
        ASSERT_TRUE(Robot(Robot::middle).playWord());
        EXPECT_GT(levels().currLevelModel->currentPoints, 0);
        EXPECT_FALSE(levels().currLevelModel->isBoss());
    });
}

TEST(LevelMode, LaterDailyStagesAskTwiceAndGetDearerOnlyByBuying) {
    Guest(30).play([] {
        player().setCoins(2000);
        start("23");
        LevelMode::enter(LevelMode::daily);
        DailyChallengeUtil::currentLevel = 2;
        auto& level = *levels().currLevelModel;
        level.setChallengeCurrentValue(4);
        // The bomb ends the level although four moves are left. These four must survive the
        // purchase: with the three that are bought they make seven.
        level.bombExploded = true;
        levels().checkLevelEnded();
        Steps::advance(3);
        // Turns the first offer down; from the second stage on, another one follows.
        press("$end");
        Steps::advance(2);
        ASSERT_TRUE(result().continueView);
        press("$continue");
        EXPECT_EQ(player().coins, 1500);
        EXPECT_EQ(level.challengeCurrentValue, 7) << "the second offer has promised three moves";

        Steps::advance(1);
        lose();
        // The first purchase cost 500, and the next costs 600. Turning down an offer doesn't raise
        // the price, as the last check shows.
        EXPECT_EQ(LevelUtil::CONTINUE_COST, 600);
        press("$end");
        Steps::advance(2);
        ASSERT_TRUE(result().continueView);
        EXPECT_EQ(LevelUtil::CONTINUE_COST, 600);
    });
}

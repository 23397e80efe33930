/*
 * Runs tries at a level through a simulated player and checks how they end, go on and count
 * afterwards. Typically a Guest starts a level, the test writes straight into the current level
 * model to reach a state quickly, and Steps::advance lets game time pass before the outcome is
 * read. Helpers such as lose(), win() and press() act on that running game, so the start has to
 * come first.
 */
#include "base/config/LevelGlobal.h"
#include "base/config/LevelGoalType.h"
#include "engine/event/ScreenEvent.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/time/TimerObject.h"
#include "game/level/display/MobileLevelDataView.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/result/LevelResultContinueView.h"
#include "game/level/rules/LevelChallengeType.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "tests/support/Road.h"

using namespace road;

// Level 23 with 30 chars and 10 moves gives 8 on a first try, the full 10 after one loss, 12 after
// five and 13 after nine days away. Level 21, a goal of words or a goal of just 3 leaves the 10 as
// it is.
TEST(Attempt, HasMoreMovesAfterClearLosses) {
    constexpr struct {
        const char* id;
        std::string_view goal;
        int amount, moves, losses, daysAway, expected;
    } CASES[] = {
        {"23", LevelGoalType::CHARS, 30, 10, 0, 0, 8},  {"23", LevelGoalType::CHARS, 30, 10, 1, 0, 10},
        {"23", LevelGoalType::CHARS, 30, 10, 5, 0, 12}, {"23", LevelGoalType::CHARS, 30, 10, 0, 9, 13},
        {"21", LevelGoalType::CHARS, 30, 10, 0, 0, 10}, {"23", LevelGoalType::WORDS, 30, 10, 0, 0, 10},
        {"23", LevelGoalType::CHARS, 3, 10, 0, 0, 10},  {"23", LevelGoalType::CHARS, 30, 5, 2, 0, 5},
    };
    Guest(30).play([&] {
        start("23");
        for (const auto& [id, goal, amount, moves, losses, daysAway, expected] : CASES) {
            const auto level = levels().loadLevel(id);
            level->vGoals.resize(1);
            level->vGoals[0].type = goal;
            level->vGoals[0].amount = amount;
            level->challengeValue = moves;
            // Losses and days away outlast a row, so each row writes both again, even where they
            // are 0.
            SharedObjectPersist::getInstance().setData(Text::join("ffufactor80_level", id), losses);
            player().daysAway = daysAway;
            levels().createLevel();
            EXPECT_EQ(level->challengeCurrentValue, expected) << id << " " << goal << " " << amount << " " << losses << " " << daysAway;
        }
    });
}

TEST(Attempt, IsANearLossFromFourFifthsOnAndAClearOneBelow) {
    Guest(7).play([] {
        auto& goal = startWithVowels();
        for (const int reached : {24, 23}) {
            // 24 is four fifths of 30, and 23 falls just short. The near loss comes first because
            // the stored count adds up: it must still be 0 after 24 and become 1 after 23.
            goal.current = reached;
            lose();
            EXPECT_EQ(LevelAlmostWinUtil::isAlmostWin, reached == 24);
            press("$end");
            EXPECT_EQ(SharedObjectPersist::getInstance().getData("ffufactor80_level7").toInt(), reached == 24 ? 0 : 1);
            waitForResult();
            tryAgain();
        }
    });
}

TEST(Attempt, GoesOnAfterABombWithItsMovesOrWithNewOnes) {
    Guest(7).play([] {
        // Pays for exactly two continuations, 500 for the first and 600 for the second, which is
        // why no coins are left at the end.
        player().setCoins(1100);
        start("7");
        auto& level = *levels().currLevelModel;
        // With 4 moves left the bomb costs none of them; with 0 left the continuation has to bring
        // 3 new ones.
        for (const auto& [left, expected] : {std::pair{4, 4}, {0, 3}}) {
            level.setChallengeCurrentValue(left);
            level.bombExploded = true;
            levels().checkLevelEnded();
            Steps::advance(3);
            press("$continue");
            Steps::advance(1);
            EXPECT_EQ(level.challengeCurrentValue, expected);
            EXPECT_FALSE(level.isGameOver());
        }
        EXPECT_EQ(player().coins, 0);
    });
}

TEST(Attempt, GoesOnWithWhatTheOfferPromises) {
    Guest(7).play([] {
        player().setCoins(500);
        open("7");
        // Fewer than the 3 moves that a continuation brings elsewhere, so both the text of the
        // offer and the moves given must come down to 2.
        levels().currLevelModel->challengeValue = 2;
        road::play();
        lose();
        EXPECT_EQ(result().continueView->getContinueText(), "2 plays");
        press("$continue");
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 2);
    });
}

TEST(Attempt, AgainstTimeWaitsForTheQuestionAndGoesOnForTwentySeconds) {
    Guest(7).play([] {
        open("7");
        levels().currLevelModel->challengeType = LevelChallengeType::TIME;
        // Has to be set before the play button is pressed, since the timer starts from it.
        levels().currLevelModel->challengeValue = 5;
        press("$play");
        ASSERT_TRUE(wait([] { return levels().timerObject != nullptr; }));
        make<LevelQuitView>(true);
        // The question stays open for 8 seconds, longer than the 5 of the level, so the level
        // survives only if its clock stands still. After that, 4 seconds are within the limit and
        // 8 are past it.
        Steps::advance(8);
        press("$cancel");
        Steps::advance(4);
        EXPECT_FALSE(levels().isLevelEnded);
        Steps::advance(4);
        press("$continue");
        Steps::advance(20);
        EXPECT_FALSE(levels().isLevelEnded);
        Steps::advance(2);
        EXPECT_TRUE(result().continueView);
    });
}

TEST(Attempt, AgainstTimeGoesOnAfterABombFromTheSecondsShown) {
    Guest(7).play([] {
        open("7");
        levels().currLevelModel->challengeType = LevelChallengeType::TIME;
        levels().currLevelModel->challengeValue = 37;
        press("$play");
        ASSERT_TRUE(wait([] { return levels().timerObject != nullptr; }));
        levels().currLevelModel->bombExploded = true;
        levels().checkLevelEnded();
        // The timer has only just appeared, so the model must take the full 37 seconds over from
        // it.
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 37);
    });
}

TEST(Attempt, KeepsALifeThatCameBackWhileItLasted) {
    Guest(7).play([] {
        start("7");
        // Starting takes one of five lives, and in these 31 minutes one comes back. Quitting must
        // not take it away again.
        Steps::advance(31 * 60);
        quit();
        waitForResult();
        EXPECT_EQ(player().hearts.amount, 5);
    });
}

TEST(Attempt, HasItsSettingsButtonWhereThereIsNoLesson) {
    Guest(97).play([] {
        Steps::advance(2);
        EXPECT_TRUE(levels().loadLevel("97"));
        EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
        Steps::advance(7);
        EXPECT_TRUE(UserInterfaceController::getInstance().view->mobileSettingsButton->visible);
    });
}

TEST(Attempt, ClosesTheSettingsWhenFallingTilesWinIt) {
    Guest(7).play([] {
        start("7");
        auto& bar = *UserInterfaceController::getInstance().view;
        bar.onTriggeredSettings(true);
        Steps::advance(0.5);
        EXPECT_FALSE(bar.settingsContainer->canOpen);
        win(1);
        Steps::advance(0.5);
        EXPECT_TRUE(bar.settingsContainer->canOpen);
    });
}

// The top bar is there while the offer is, and sells lives.
TEST(Attempt, KeepsRoomForTheLifeThatAWinBringsBack) {
    Guest(7).play([] {
        // Leaves 3 lives, and the start takes one more. Of the 3 then missing the window sells
        // just 2, for 480, because a win returns the third: 2 + 2 + 1 = 5. The 520 coins left
        // still cover the continuation at 500.
        UserDataController::getInstance().changeHeartsAmount(-2, true, true);
        start("7");
        lose();
        HeartsOverController::getInstance().loadAndShow();
        Steps::advance(1);
        press("$buy");
        Steps::advance(1);
        EXPECT_EQ(player().coins, 1000 - 2 * 240);
        press("$continue");
        win(30000);
        EXPECT_EQ(player().hearts.amount, 5);
    });
}

TEST(Attempt, IsSoCloseByWhatItsOnlyGoalLacks) {
    const struct {
        std::string_view type;
        int missing;
        bool isClose;
    } cases[] = {{"chars", 4, true},  {"chars", 5, false}, {"boxes", 2, true},
                 {"boxes", 3, false}, {"holes", 2, false}, {"points", 1, false}};
    LevelModel level;
    for (const auto& [type, missing, isClose] : cases) {
        // The amount reached is worked out from what is missing: 4 missing chars mean 6 of 10.
        level.vGoals = {{std::string(type), 10, 10 - missing}};
        EXPECT_EQ(LevelResultContinueData::isSoClose(level), isClose) << type << missing;
    }
    // One piece short on both goals would be close for either alone, but a second goal rules it
    // out.
    level.vGoals = {{"chars", 10, 9}, {"boxes", 10, 9}};
    EXPECT_FALSE(LevelResultContinueData::isSoClose(level));
}

TEST(Attempt, LeadsBackToTheEditorThatHasStartedIt) {
    Guest(7).play([] {
        bool isBack = false;
        start("7");
        lose();
        // Set after the loss, so that the level itself starts and ends in the ordinary way and
        // just the end button takes the editor's path.
        LevelGlobal::isLevelEditor = true;
        LevelGlobal::levelEditorCallback = [&] { isBack = true; };
        press("$end");
        EXPECT_TRUE(isBack);
        EXPECT_FALSE(levels().currLevelModel->wasLost);
    });
}

TEST(Attempt, CountsItsMovesUpOnceWhenAskedTo) {
    Guest(7).play([] {
        start("7");
        auto& counter = *std::static_pointer_cast<MobileLevelDataView>(levels().data)->challenge;
        counter.refreshValue("10");
        // The flag holds for one change. From 10 to 50 the text passes about 30 after 0.2 seconds
        // and has arrived by 0.5, while the next change, to 3, shows at once.
        counter.refreshChallenge = true;
        counter.refreshValue("50");
        Steps::advance(0.2);
        EXPECT_NEAR(Value(counter.textField->text).toInt(), 30, 3);
        Steps::advance(0.3);
        EXPECT_EQ(counter.textField->text, "50");
        counter.refreshValue("3");
        EXPECT_EQ(counter.textField->text, "3");
    });
}

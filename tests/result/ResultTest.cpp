/*
 * Leads a guest through whole levels, from the level's window over the board to the result and
 * back to the map, and checks hearts, coins and the open windows at each stage. The helpers reach
 * an end by setting the level model's values and calling checkLevelEnded(), so no words need to be
 * played. Later steps rely on the earlier ones: a button can be pressed only once its window is
 * there, which is why each press follows a wait or an advance.
 */
#include <gtest/gtest.h>

#include "data/Screen.h"
#include "data/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/ScreenManager.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/detail/MobileLevelDetailView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/result/Coins.h"
#include "game/level/result/LevelResultContinueView.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/result/MobileLevelResultView.h"
#include "heart/HeartsOverController.h"
#include "heart/HeartsOverView.h"
#include "map/MobileMapScreen.h"
#include "runtime/display/Button.h"
#include "tests/support/Player.h"

namespace {

LevelController& levels() { return LevelController::getInstance(); }
LevelResultController& result() { return LevelResultController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }
std::string screen() { return ScreenManager::getInstance().getCurrentScreenId(); }

// The window has to exist as soon as the event has been sent; the advance only lets it come in. An
// ASSERT that fails in a helper ends the helper alone, and the test that called it goes on.
void open(const std::string& level) {
    EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, level));
    ASSERT_TRUE(levels().detail);
    Steps::advance(1);
}
// From the level's window until the board takes touches.
void start(const std::string& level) {
    open(level);
    press("$play");
    // The screen and the view alone are not enough: the map lock must be released too before the
    // board can be used.
    ASSERT_TRUE(wait([] { return screen() == Screen::GAME && levels().view && MobileMapScreen::isEnable; }));
}
// All goals are met at once, with so many points.
void win(int points) {
    auto& level = *levels().currLevelModel;
    for (auto& goal : level.vGoals) goal.current = goal.amount;
    level.currentPoints = points;
    level.challengeCurrentValue = 1;  // the bonus is short
    levels().checkLevelEnded();
}
// No moves left while goals are open ends the level as lost. The offer to go on comes first, and
// it gets 2 more before a test presses its buttons.
void lose() {
    levels().currLevelModel->setChallengeCurrentValue(0);
    levels().checkLevelEnded();
    ASSERT_TRUE(wait([] { return result().continueView != nullptr; }));
    Steps::advance(2);
}

}

TEST(Result, LeadsFromTheMapThroughALevelAndBack) {
    Guest(7).play([] {
        open("7");
        press("$close");
        Steps::advance(1);
        EXPECT_FALSE(levels().detail);
        EXPECT_TRUE(MobileMapScreen::isEnable);

        start("7");
        EXPECT_EQ(player().hearts.amount, 4);
        win(30000);
        // The heart taken at the start is back as soon as the level is won, before any time has
        // passed.
        EXPECT_EQ(player().hearts.amount, 5);
        ASSERT_TRUE(wait([] { return result().view != nullptr; }, 30));
        Steps::advance(6);
        // 1000 at the beginning and 30 for three new stars.
        EXPECT_EQ(player().coins, 1030);
        press("LevelResultContinue.png");
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_FALSE(result().view);
        EXPECT_FALSE(levels().data);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        ASSERT_TRUE(wait([] { return levels().detail != nullptr; }));  // the next one opens by itself
        EXPECT_EQ(levels().currentLevelID, "8");
    });
}

// Whatever was won is there after the power went, and is never paid twice.
TEST(Result, LosesNothingThatWasShown) {
    const double moments[] = {0.02, 1.5, 4, 8, 12, 20};
    constexpr int FIRST = 15;
    const Guest guest(FIRST);
    int level = FIRST;
    for (const double moment : moments) {
        SCOPED_TRACE(moment);
        // Each pass wins one more level with three stars, so the third pass, at level 17, begins
        // with 1000 + 2 * 30 = 1060. The checks at the start of a pass prove what the pass before
        // it has kept, even when that one was cut off 0.02 after the win.
        const int coins = 1000 + (level - FIRST) * 30;
        guest.play([&] {
            EXPECT_EQ(player().coins, coins);
            EXPECT_EQ(player().maxLevel, level);
            EXPECT_EQ(player().hearts.amount, 5);
            start(std::to_string(level));
            win(40000);
            Steps::advance(moment);
            pullThePlug();
        });
        level++;
    }
    // Six levels are won by now, which makes 1180 coins. Level 15 already has its three stars, so
    // winning it again must add nothing.
    guest.play([&] {
        EXPECT_EQ(player().coins, 1000 + (level - FIRST) * 30);
        start("15");
        win(40000);  // again
        Steps::advance(20);
        EXPECT_EQ(player().coins, 1000 + (level - FIRST) * 30);
    });
}

TEST(StarGold, IsPaidOnceForEachStar) {
    // The rows are the stars held before, the columns the stars now. Only the difference is paid:
    // three stars are worth 30 and one is worth 7, so going from one to three gives 23. Equal or
    // fewer stars give 0.
    const int expected[4][4] = {{0, 7, 15, 30}, {0, 0, 8, 23}, {0, 0, 0, 15}, {0, 0, 0, 0}};
    for (int before = 0; before < 4; before++) {
        for (int now = 0; now < 4; now++) EXPECT_EQ(Coins::getStarBonus(before, now), expected[before][now]) << before << now;
    }
}

TEST(Result, OffersToGoOnForGold) {
    Guest(7).play([] {
        start("7");
        // Going on a second time in the same level costs 100 more. The 3 coins on top show that
        // exactly the price is taken.
        for (const int price : {500, 600}) {
            player().setCoins(price + 3);
            lose();
            press("$continue");
            EXPECT_EQ(player().coins, 3);
            EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 3);
            EXPECT_FALSE(levels().isLevelEnded);
            EXPECT_TRUE(MobileMapScreen::isEnable);
            Steps::advance(1);
        }
        lose();
        // With 3 coins left the offer has to stay open and take nothing, so the level can still be
        // ended from it.
        press("$continue");  // without the gold for it
        Steps::advance(1);
        ASSERT_TRUE(result().continueView);
        EXPECT_EQ(player().coins, 3);
        press("$end");
        EXPECT_FALSE(result().continueView);
        ASSERT_TRUE(wait([] { return result().view != nullptr; }));
        Steps::advance(1);

        press("LevelResultTryAgain.png");
        ASSERT_TRUE(wait([] { return levels().view && !levels().isLevelEnded && MobileMapScreen::isEnable; }));
        // Two starts have cost a heart each, 5 - 2 = 3, because a lost level does not give its
        // heart back.
        EXPECT_EQ(player().hearts.amount, 3);
        lose();
        press("$end");
        ASSERT_TRUE(wait([] { return result().view != nullptr; }));
        Steps::advance(1);
        press("LevelResultClose.png");
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_TRUE(MobileMapScreen::isEnable);
        EXPECT_EQ(levels().currLevelModel->maxStars, 0);
    });
}

TEST(Result, SellsLivesToWhoHasNone) {
    Guest(7).play([] {
        UserDataController::getInstance().changeHeartsAmount(-5);
        // One coin less than the price, so the first purchase must change nothing and the second,
        // with 1300, must leave 100.
        player().setCoins(1199);
        open("7");
        press("$play");
        Steps::advance(1);
        ASSERT_TRUE(HeartsOverController::getInstance().view);
        press("$buy");  // 1200 for all five
        Steps::advance(1);
        EXPECT_EQ(player().hearts.amount, 0);
        player().setCoins(1300);
        press("$buy");
        Steps::advance(1);
        EXPECT_EQ(player().hearts.amount, 5);
        EXPECT_EQ(player().coins, 100);
        EXPECT_FALSE(HeartsOverController::getInstance().view);
        EXPECT_FALSE(MobileMapScreen::isEnable) << "the level's window is still open";
        // The same window can be used again after the purchase, and now it does lead into the
        // game.
        press("$play");
        EXPECT_TRUE(wait([] { return screen() == Screen::GAME; }));
    });
}

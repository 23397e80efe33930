/*
 * Follows the player from the map through a level to its result and back, and checks lives, gold,
 * stars and open windows on the way. Values are read from the player or the level model once
 * Steps::advance or wait() has let the animations run, since many of them change before the screen
 * shows it. Where a Guest is kept in a variable and plays several times, each later play()
 * continues from what the earlier one saved, and pullThePlug() ends a session abruptly to test
 * that.
 */
#include <atomic>

#include "base/language/LanguageData.h"
#include "base/player/BoosterNames.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/booster/BoosterController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/result/Coins.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/word/LanguageUtil.h"
#include "harness/Shopper.h"
#include "harness/Sight.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/map/AssetController.h"
#include "meta/map/MapController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Worker.h"
#include "tests/support/Road.h"

using namespace road;

TEST(Result, LeadsFromTheMapThroughALevelAndBack) {
    Guest(7).play([] {
        open("7");
        press("$close");
        Steps::advance(1);
        EXPECT_FALSE(levels().detail);
        EXPECT_TRUE(MobileMapScreen::isEnable);

        start("7");
        // The start takes one of the five lives, and the win gives it back at once, before the
        // result appears.
        EXPECT_EQ(player().hearts.amount, 4);
        win(30000);
        EXPECT_EQ(player().hearts.amount, 5);
        ASSERT_TRUE(wait([] { return result().view != nullptr; }, 30));
        Steps::advance(6);
        // The player began with 1000, and three new stars pay 30.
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

TEST(Result, LeavesTheBarToTheStoreThatOpensAboveIt) {
    Guest(8).play([] {
        // The bar counts as shown while its sprite hangs in a parent. The result has none, so it
        // must come with the store and leave with it.
        const auto hasBar = [] { return UserInterfaceController::getInstance().view->sprite->parent() != nullptr; };
        start("7");
        win(30000);
        ASSERT_TRUE(wait([] { return result().view != nullptr; }, 30));
        Steps::advance(2);
        StoreController::getInstance().loadAndShow();
        Steps::advance(4);
        EXPECT_TRUE(hasBar());
        press("$close");
        Steps::advance(2);
        EXPECT_FALSE(hasBar());
    });
}

TEST(Result, LeadsOnFromAnOldLevelOnlyWhenThatWasWon) {
    Guest(41).play([] {
        StoreData::openStarterPack = true;  // its window would come first
        // Level 15 is far behind the player's 41, so the window that opens next must be that of 16
        // and not of the newest level.
        start("15");
        win(30000);
        waitForResult();
        press("LevelResultContinue.png");
        ASSERT_TRUE(reach(Screen::MAP));
        ASSERT_TRUE(wait([] { return levels().detail != nullptr; }));
        EXPECT_EQ(levels().currentLevelID, "16");
        Steps::advance(1);
        // Starts level 16 from the window that has just opened. Giving it up must not lead on to
        // 17 or open 16 again.
        play();
        quit();
        waitForResult();
        Device::onBackKey.call();
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(3);
        EXPECT_FALSE(levels().detail);
    });
}

TEST(Result, LeadsOnOnceAndNotFromALevelThatWasOnlyLookedAt) {
    Guest(60).play([] {
        StoreData::openStarterPack = true;
        start("58");
        win(30000);
        waitForResult();
        press("LevelResultContinue.png");
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(3);
        open("5");
        press("$close");
        Steps::advance(1);
        // Sets the map up anew, which would open a window again if the win on 58 were still
        // remembered or the glance at 5 counted as a played level.
        MapController::getInstance().reset();
        Steps::advance(3);
        EXPECT_FALSE(levels().detail);
    });
}

// As in a window, where they take more memory than all the rest.
TEST(LevelPictures, AreInMemoryOnlyWhileTheyAreNeeded) {
    Guest(7).play([] {
        // Makes textures load their pixels, without which isDrawn() would tell nothing about
        // memory.
        Texture::needsPixels = true;
        const auto expect = [](const char* where, bool hasPieces, bool hasResult) {
            const auto isThere = [](const char* picture) {
                const auto texture = AssetController::getInstance().manager.getTexture(picture);
                // A picture that can't be found counts as not in memory, and checking for that
                // first keeps the page from being read through null.
                return texture && texture->page->isDrawn();
            };
            EXPECT_EQ(isThere("Base.png"), hasPieces) << where;
            EXPECT_EQ(isThere("LevelResultBackground.png"), hasResult) << where;
        };
        expect("on the map", false, false);
        start("7");
        expect("in a level", true, false);
        quit();
        waitForResult();
        expect("in the result", false, true);
        tryAgain();
        expect("in the second try", true, false);
        quit();
        waitForResult();
        press("LevelResultClose.png");
        ASSERT_TRUE(reach(Screen::MAP));
        expect("on the map again", false, false);
    });
}

// First the tip is drawn; then the board's pictures are read, and nobody can touch what isn't seen yet.
TEST(Result, LetsANewTryWaitForItsPictures) {
    Guest(7).play([] {
        Texture::needsPixels = true;
        start("7");
        quit();
        waitForResult();
        // A level against time has a timer, so a missing one proves that the clock doesn't run
        // before the board is seen.
        levels().currLevelModel->challengeType = LevelChallengeType::TIME;
        Worker worker;
        // Atomic because the worker reads it while the test writes it.
        std::atomic<int> released = 0;
        const auto block = [&](int number) {
            // Holds the worker until its number is released, so the picture loading queued behind
            // it has to wait. The number is captured by value, as block() has returned long before
            // the work ends.
            const auto work = [&, number] {
                while (released < number) std::this_thread::yield();
            };
            Worker::run(work, [] {});
        };
        const auto release = [&](int number) {
            released = number;
            // Waits for the worker to get through its queue, so that what comes next doesn't
            // depend on how fast the thread is.
            worker.finish();
        };
        block(1);
        press("LevelResultTryAgain.png");
        Steps::advance(1);
        EXPECT_FALSE(levels().view) << "there is no tip yet";
        release(1);
        // Queued before time moves on, so it is ahead of the board's pictures and 10 seconds can
        // pass with the tip alone.
        block(2);
        Steps::advance(10);
        EXPECT_TRUE(levels().view);
        EXPECT_FALSE(MobileMapScreen::isEnable || levels().timerObject) << "the board isn't seen yet";
        release(2);
        const auto isOpen = [&] {
            // Lets the pictures asked for in the latest step arrive, as game time alone doesn't
            // move the worker.
            worker.finish();
            return MobileMapScreen::isEnable;
        };
        EXPECT_TRUE(wait(isOpen));
    });
}

// Whatever was won is there after the power went, and is never paid twice.
TEST(Result, LosesNothingThatWasShown) {
    // The power goes at six points after the win, from its first instant to well into the result.
    // Each moment gets a new level, so that a win is always the first one there.
    const double moments[] = {0.02, 1.5, 4, 8, 12, 20};
    constexpr int FIRST = 15;
    const Guest guest(FIRST);
    int level = FIRST;
    for (const double moment : moments) {
        SCOPED_TRACE(moment);
        // Checks the round before: at the third moment the level is 17 and two wins have paid, so
        // 1060 coins are due.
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
    guest.play([&] {
        EXPECT_EQ(player().coins, 1000 + (level - FIRST) * 30);
        // All three stars of level 15 are already paid, so after six wins the coins must stay at
        // 1180.
        start("15");
        win(40000);  // again
        Steps::advance(20);
        EXPECT_EQ(player().coins, 1000 + (level - FIRST) * 30);
    });
}

TEST(StarGold, IsPaidOnceForEachStar) {
    // Rows are the stars held before, columns those reached now. The totals are 7, 15 and 30, and
    // the part already paid is taken off: from one star to three it is 30 - 7 = 23. Fewer stars
    // than before pay 0, not a negative amount.
    const int expected[4][4] = {{0, 7, 15, 30}, {0, 0, 8, 23}, {0, 0, 0, 15}, {0, 0, 0, 0}};
    for (int before = 0; before < 4; before++) {
        for (int now = 0; now < 4; now++) EXPECT_EQ(Coins::getStarBonus(before, now), expected[before][now]) << before << now;
    }
}

// Whatever refreshes the bar before the gold has flown there, and whatever an account's record has told during the level.
TEST(StarGold, IsInTheTopBarAsThePlayerHasIt) {
    for (const int starsBefore : {0, 3}) {
        Guest(7).play([=] {
            start("7");
            // Changed while the level runs, as a record arriving from an account would do. With 3
            // stars already held the win pays nothing, so the bar has to stay at 1000.
            levels().currLevelModel->maxStars = starsBefore;
            win(30000);
            ASSERT_TRUE(wait([] { return result().view != nullptr; }, 30));
            Steps::advance(1);
            // Refreshes the bar while the gold may still be on its way, which must not count it
            // twice or leave it out.
            UserInterfaceController::getInstance().view->refreshData();
            Steps::advance(2);
            EXPECT_EQ(player().coins, starsBefore ? 1000 : 1030);
            EXPECT_EQ(Sight::readGold(), player().coins);
        });
    }
}

TEST(Result, OffersToGoOnForGold) {
    Guest(7).play([] {
        start("7");
        for (const int price : {500, 600}) {
            // The extra 3 coins show that exactly the price is taken. They also remain for the
            // third offer, which costs 700, so that the store names 697 as missing.
            player().setCoins(price + 3);
            lose();
            press("$continue");
            EXPECT_EQ(player().coins, 3);
            EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 3);
            EXPECT_FALSE(levels().isLevelEnded);
            Steps::advance(1);
            EXPECT_TRUE(MobileMapScreen::isEnable);
        }
        lose();
        press("$continue");  // without the gold for it
        Steps::advance(1);
        // Opening the store must not close the offer, because the player may come back from it
        // with or without gold.
        ASSERT_TRUE(result().continueView);
        EXPECT_EQ(player().coins, 3);
        EXPECT_NE(Shopper::getBanner().find("697"), std::string::npos) << Shopper::getBanner();
        press("$close");  // of the store
        Steps::advance(1);
        press("$end");
        EXPECT_FALSE(result().continueView);
        ASSERT_TRUE(wait([] { return result().view != nullptr; }));
        Steps::advance(1);

        press("LevelResultTryAgain.png");
        ASSERT_TRUE(wait([] { return levels().view && !levels().isLevelEnded && MobileMapScreen::isEnable; }));
        // Two starts have taken two of five lives. The continuations cost gold but no life.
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
        // One coin short of 5 x 240 = 1200, so the store's banner has to name 1 as the missing
        // amount.
        player().setCoins(1199);
        open("7");
        press("$play");
        Steps::advance(1);
        // Held weakly, so that the test doesn't keep the window alive and can see at the end
        // whether it was released.
        const std::weak_ptr window = HeartsOverController::getInstance().view;
        ASSERT_FALSE(window.expired());
        press("$buy");  // 1200 for all five
        Steps::advance(1);
        EXPECT_EQ(player().hearts.amount, 0);
        EXPECT_NE(Shopper::getBanner().find(" 1 "), std::string::npos) << Shopper::getBanner();
        press("$close");  // of the store
        Steps::advance(1);
        EXPECT_EQ(Shopper::getBanner(), "");
        player().setCoins(1300);
        // Comes after the price for five was shown. Buying has to count the missing lives again
        // and take 4 x 240 = 960.
        UserDataController::getInstance().changeHeartsAmount(1, true, true);  // one comes back by itself, and is not paid for
        press("$buy");
        Steps::advance(1);
        EXPECT_EQ(player().hearts.amount, 5);
        EXPECT_EQ(player().coins, 1300 - 4 * 240);
        EXPECT_TRUE(window.expired()) << "it is still in memory";
        EXPECT_FALSE(MobileMapScreen::isEnable) << "the level's window is still open";
        press("$play");
        EXPECT_TRUE(wait([] { return screen() == Screen::GAME; }));
    });
}

// Tiles still fall while the question is open, and after it has been answered.
TEST(Quit, EndsALevelOnlyOnce) {
    const Guest guest(7);
    guest.play([] {
        start("7");
        make<LevelQuitView>(true);
        Steps::advance(1);
        press("$ok");
        // The answer to the question has already ended the level, so points that still come in
        // must not turn it into a win: no gold, no next level, and the life stays lost.
        win(30000);
        waitForResult();
        EXPECT_FALSE(result().continueView);
        EXPECT_TRUE(findButton("LevelResultTryAgain.png"));
        EXPECT_EQ(player().maxLevel, 7);
        EXPECT_EQ(player().coins, 1000);
        EXPECT_EQ(player().hearts.amount, 4);
        EXPECT_EQ(levels().currLevelModel->maxStars, 0);
        // Giving up isn't counted among the losses, so nothing has been stored for the level.
        EXPECT_TRUE(SharedObjectPersist::getInstance().getData("ffufactor80_level7").isNull());
    });
    guest.play([] {
        start("7");
        make<LevelQuitView>(true);
        Steps::advance(1);
        // This time the win comes before an answer, so it has to close the question by itself and
        // count in full.
        win(30000);
        Steps::advance(0.6);
        EXPECT_FALSE(LevelQuitView::isOpen);
        EXPECT_FALSE(MobileMapScreen::isEnable);
        waitForResult();
        EXPECT_TRUE(findButton("LevelResultContinue.png"));
        EXPECT_EQ(player().maxLevel, 8);
    });
}

TEST(Result, KeepsAStarOfTheBonusAsSoonAsItShines) {
    const Guest guest(7);
    guest.play([] {
        start("7");
        // A copy of the thresholds, read while the level runs. The win brings just the first star,
        // and the points added next reach the second exactly.
        const auto needed = levels().currLevelModel->vStarPoints;
        win(needed[0]);
        levels().addPoints(needed[1] - needed[0]);
        // Barely a step later the power goes, so the second star must have been saved when it was
        // earned and not when the result appeared.
        Steps::advance(0.02);
        pullThePlug();
    });
    guest.play([] {
        EXPECT_EQ(levels().loadLevel("7")->maxStars, 2);
        // Two new stars pay 15 on top of the 1000.
        EXPECT_EQ(player().coins, 1015);
    });
}

TEST(BackKey, AnswersWhatIsOnTopAllAlongTheRoad) {
    const auto back = [](double seconds) {
        Device::onBackKey.call();
        Steps::advance(seconds);
    };
    Guest(7).play([&] {
        open("7");
        press("$play");
        // The play button has already been pressed, so the key must neither close the window nor
        // stop the level from opening.
        back(1.7);  // too late for the level's window
        ASSERT_TRUE(levels().view);
        // The key takes away the banner alone. It must not reach the level beneath, where it would
        // ask about quitting.
        back(0.6);  // the banner
        EXPECT_FALSE(LevelQuitView::isOpen);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        lose();
        // Here the key means no to the offer and leads to the result, where the next press leads
        // to the map.
        back(0);  // the offer
        waitForResult();
        back(0);
        EXPECT_TRUE(reach(Screen::MAP));
        EXPECT_FALSE(result().view);
    });
}

TEST(Result, TriesAgainWithEndlessLivesAndBuysNoBoosterUnasked) {
    Guest(23).play([] {
        start("7");
        quit();
        waitForResult();
        // Without the endless lives this would keep a new try from starting. The amount must still
        // be 0 afterwards, as nothing is taken from it.
        player().hearts.amount = 0;
        player().hasInfiniteLives = true;
        auto& moves = *BoosterController::getInstance().model.getBoosterByName(BoosterNames::EXTRA_MOVES);
        moves.changeAmount(-moves.amount());
        // The booster is chosen but there is none left. The new try must then start with the
        // level's plain moves instead of buying one, so the 1000 coins stay.
        moves.isActive = true;
        tryAgain();
        Steps::advance(5);
        EXPECT_EQ(std::tuple(player().coins, moves.amount(), player().hearts.amount), std::tuple(1000, 0, 0));
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, levels().currLevelModel->challengeValue);
    });
}

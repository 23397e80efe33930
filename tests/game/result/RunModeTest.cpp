/*
 * Plays levels in the LOCAL_TEST and REPLAY states and with the switches of GlobalLevel, and
 * checks which usual parts of a run then stay away: lesson, result window, payment, server calls
 * or detail window. The signed-in tests hand their body to play(), which connects, clears the
 * recorded calls and only then runs it, so the calls counted here are the body's own. The last two
 * don't use that fixture.
 */
#include "base/config/GameState.h"
#include "base/config/GlobalLevel.h"
#include "game/level/board/LevelView.h"
#include "game/tutorial/TutorialController.h"
#include "meta/map/section/MobileLevelButtonView.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "tests/game/result/SignedIn.h"

using namespace road;

using RunModes = SignedIn;

TEST_F(RunModes, OfALocalTestPlayALevelAgainAndAgainWithoutALesson) {
    play([&] {
        GameState::addState(GameState::LOCAL_TEST);
        start("6");
        EXPECT_FALSE(TutorialController::getInstance().level);
        for (int round = 0; round < 2; round++) {
            win(30000);
            // The level begins anew without a press: its end flag drops and the 30000 points are
            // back at 0.
            ASSERT_TRUE(wait([] { return !levels().isLevelEnded && MobileMapScreen::isEnable; }, 40));
            EXPECT_FALSE(result().view);
            EXPECT_EQ(levels().currLevelModel->currentPoints, 0);
        }
        EXPECT_TRUE(server.callsOf("instance/generate").empty());
        // Three starts, the first and one after each of the two wins, and each sends one life
        // less.
        EXPECT_EQ(sent("object/save", "data.user.hearts"), Lines(3, "-1"));
        EXPECT_EQ(server.account().gold(), 1500);
    });
}

TEST_F(RunModes, OfAReplayCostNoLifeAndTellOfNoStart) {
    play([&] {
        GameState::addState(GameState::REPLAY);
        start("7");
        EXPECT_EQ(player().hearts.amount, 3);
        win(30000);
        Steps::advance(1);
        EXPECT_EQ(player().hearts.amount, 3);
        EXPECT_TRUE(server.callsOf("instance/generate").empty());
        // A file that was never written reads as empty and passes too.
        EXPECT_EQ(Files::read(AnalyticsStandIn::file).value_or("").find("\"start\""), std::string::npos);
    });
}

TEST(LocalTest, LetsANewPlayerTouchTheFirstBoardWithoutItsLesson) {
    Device::network = false;
    const StorageFolder folder;
    act(folder, [] {
        GameState::addState(GameState::LOCAL_TEST);
        ASSERT_TRUE(reach(Screen::GAME));
        Steps::advance(6);
        Stage::get().touch(Touch::began, 0, levels().view->getCenter({3, 3}));
        Steps::advance(0.1);
        EXPECT_EQ(levels().view->vPiecesSelected.size(), 1u);
    });
}

TEST(Editions, MayEndTheMapEarlyOrSkipALevelsWindow) {
    Guest(7).play([] {
        GlobalLevel::isRestart = true;
        levels().showDetail("7");
        EXPECT_FALSE(levels().detail);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        open("7");  // it held for one window
        press("$close");
        Steps::advance(1);

        // Static, so that the handler needs no capture and may still write to it after this body
        // has returned.
        static std::string opened;
        Device::openLink = [](const std::string& address) { opened = address; };
        Settings::moreLevelsAddress = "https://example.org/more";
        // Level 7 now lies past the last one, so its button opens the link in place of the window.
        GlobalLevel::MAX_LEVEL_AVAILABLE = 6;
        SectionController::getInstance().view->getButton(7)->onClick();
        Steps::advance(3);
        EXPECT_EQ(opened, Settings::moreLevelsAddress);
        EXPECT_FALSE(levels().detail);
    });
}

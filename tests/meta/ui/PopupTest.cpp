/*
 * Opens popups over the running game and checks what they hold while open and give back when
 * closed: the bar at the top, the lock on the map and the touches of the window below. The
 * DueWindows tests cover windows that have to wait for each other, with the level's window behind
 * them all. Everything moves only through Steps::advance, so the amounts advanced decide which
 * stage of opening or closing an expectation sees.
 */
#include <gtest/gtest.h>

#include "base/language/LanguageController.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/display/LevelDataGold.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/device/Device.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Guest.h"

namespace {

// By default the bar is asked to be covered. The popup is returned after an advance of 0.7, so a
// test that needs to catch it on its way in has to make its own.
Ref<Popup> open(Popup::Bar bar = Popup::Bar::covered) {
    const auto popup = make<Popup>(*ClipLibrary::app().create("mcQuit"), Popup::Options{.bar = bar});
    popup->window->addEventToButton("$cancel", {popup, &Popup::hide});
    Steps::advance(0.7);
    return popup;
}

// This moves time on by 1.2 before it looks, so that the bar can finish its way. Whatever follows
// it in the same expression is therefore read 1.2 later too.
bool hasBar() {
    Steps::advance(1.2);
    const auto& bar = *UserInterfaceController::getInstance().view->sprite;
    return bar.parent() && bar.y == 0;
}

}

TEST(Popup, GivesBackWhatItFoundInWhateverOrderWindowsClose) {
    Guest(3).play([] {
        const auto lower = open(Popup::Bar::hidden);
        open(Popup::Bar::shown)->hide();
        EXPECT_FALSE(hasBar() || MobileMapScreen::isEnable) << "the lower one is still there";

        // Here the lower window closes first. The bar has to follow the wish of the one that
        // remains, and the map stays locked although enable() is called in between; only closing
        // the last window gives both back.
        const auto upper = open(Popup::Bar::shown);
        lower->hide();
        MobileMapScreen::enable();
        EXPECT_TRUE(hasBar());
        EXPECT_FALSE(MobileMapScreen::isEnable) << "nobody frees the map under a window";
        upper->hide();
        EXPECT_TRUE(hasBar() && MobileMapScreen::isEnable);

        const auto overLockedGame = open();
        // The game locks the map while the popup is already open. Closing the popup must take away
        // only its own lock, even when it goes by destroy() and not by hide().
        MobileMapScreen::disable();
        overLockedGame->destroy();
        EXPECT_FALSE(MobileMapScreen::isEnable) << "the game's own lock stays";
    });
}

TEST(Popup, BringsTheBarThatTheMapHadNoTimeToShow) {
    Guest(3).play([] {
        UserInterfaceController::getInstance().initGame();
        MapController::getInstance().reset();
        // No time passes between the reset and the back key, so the window comes before the bar
        // has moved in. Closing it must still bring the bar.
        Device::onBackKey.call();
        Steps::advance(1);
        press("$cancel");
        EXPECT_TRUE(hasBar());
    });
}

TEST(DueWindows, ComeInTurnAndTheLevelsWindowLast) {
    Guest(3).play([] {
        std::string order;
        const auto add = [&](char name, double delay) {
            // The callback runs long after add has returned, so it keeps name by value. order can
            // be a reference because it lives until the end of the visit.
            const auto show = [&order, name] {
                order += name;
                const auto popup = make<Popup>(*ClipLibrary::app().create("mcQuit"), Popup::Options{});
                popup->window->addEventToButton("$cancel", {popup, &Popup::hide});
            };
            DueWindows::add({MapController::getInstance().visit, show}, delay);
        };
        // They are added out of order on purpose: the delays 0, 1 and 1.4 have to give a, b, c.
        add('c', 1.4);
        add('a', 0);
        add('b', 1);
        LevelController::getInstance().showDetail("3");
        // After the first advance of 2 all three delays have run out, yet only "a" may be there.
        // The back key closes it, which lets "b" come, then "c"; the level's window stays away
        // until the last one is closed.
        for (const auto* shown : {"a", "ab", "abc"}) {
            Steps::advance(2);
            EXPECT_EQ(order, shown);
            EXPECT_FALSE(MobileMapScreen::isEnable || LevelController::getInstance().detail);
            Device::onBackKey.call();
        }
        Steps::advance(1);
        EXPECT_TRUE(LevelController::getInstance().detail);
    });
}

TEST(DueWindows, LetTheGoldReachTheBar) {
    Guest(3).play([] {
        bool isOpen = false;
        LevelDataGold::createGold(GpuGlobal::FRONT, 25);
        // This callback opens no popup, so nothing holds up the level's window after it. Both are
        // still waiting for the gold at 1.6 and both are there at 2.1.
        DueWindows::add({MapController::getInstance().visit, [&] { isOpen = true; }});
        LevelController::getInstance().showDetail("3");
        Steps::advance(1.6);
        EXPECT_FALSE(isOpen || LevelController::getInstance().detail);
        Steps::advance(0.5);
        EXPECT_TRUE(isOpen && LevelController::getInstance().detail);
    });
}

TEST(Popup, IsNeverShownWhenItIsClosedOnItsWayIn) {
    Guest(3).play([] {
        // hide() comes at 0.2. With a delay of 0 the popup is already on its way in, with 0.3 it
        // has not set out yet. In both cases it must be off to the left by 0.55 and onShown must
        // not be called later.
        for (const double delay : {0.0, 0.3}) {
            bool isShown = false;
            const Callback onShown{MapController::getInstance().visit, [&] { isShown = true; }};
            const auto popup = make<Popup>(*ClipLibrary::app().create("mcQuit"), Popup::Options{.delay = delay, .onShown = onShown});
            Steps::advance(0.2);
            popup->hide();
            Steps::advance(0.35);
            EXPECT_LT(popup->container->x, 0) << delay;
            Steps::advance(1);
            EXPECT_FALSE(isShown) << delay;
            EXPECT_TRUE(MobileMapScreen::isEnable);
        }
    });
}

TEST(Popup, TakesTouchesOnceItHasBeenSeen) {
    Guest(3).play([] {
        const auto show = [](bool hidesOthers) {
            return make<Popup>(*ClipLibrary::app().create("mcQuit"), Popup::Options{.hidesOthers = hidesOthers});
        };
        const auto lower = show(false);
        Steps::advance(0.1);
        const auto upper = show(true);
        // The lower popup is now 0.3 old and the upper one 0.2. With 0.1 more the upper one takes
        // touches, but the lower one does not, because hidesOthers keeps it covered.
        Steps::advance(0.2);
        EXPECT_FALSE(lower->container->touchable || upper->container->touchable);
        Steps::advance(0.1);
        EXPECT_TRUE(!lower->container->touchable && upper->container->touchable);
        upper->hide();
        // The touches change hands within hide() itself, with no time passing.
        EXPECT_TRUE(lower->container->touchable && !upper->container->touchable);
    });
}

TEST(Popup, GivesItsTextsTheFormatOfTheLanguage) {
    Guest(3).play([] {
        const auto getWidth = [] {
            const auto clip = ClipLibrary::app().create("mcQuit");
            Popup::live(clip, {});
            return clip->text("$cancel.$text").textWidth();
        };
        // The usual width has to be measured before FORMAT changes. Each measurement creates a new
        // clip and passes it through Popup::live, which is where the format is applied.
        const double usual = getWidth();
        LanguageController::FORMAT = {.size = 6, .color = 0};
        EXPECT_LT(getWidth(), usual / 2);
    });
}

// The other window may be loading a level of its own.
TEST(DueWindows, KeepALevelThatWaitsFromBecomingTheCurrentOne) {
    Guest(3).play([] {
        auto& levels = LevelController::getInstance();
        const auto other = open();
        // The level's window queues behind the open popup. Its id may become the current one only
        // when the window really opens, so an id set in the meantime has to survive the wait.
        levels.showDetail("3");
        levels.currentLevelID = "Valentines_001";
        Steps::advance(1);
        EXPECT_EQ(levels.currentLevelID, "Valentines_001");
        other->hide();
        Steps::advance(1);
        EXPECT_TRUE(levels.detail);
        EXPECT_EQ(levels.currentLevelID, "3");
    });
}

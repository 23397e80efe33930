#pragma once
#include "harness/Modes.h"
#include "harness/TestServer.h"
#include "meta/map/DueWindows.h"
#include "meta/ui/Popup.h"
#include "runtime/time/LocalTime.h"
#include "tests/game/result/Road.h"

// A guest at level 29 with a network, on Tuesday 2 May 2017.
struct Challenger : testing::Test {
    Challenger() {
        setDay(2017, 5, 2);
        server.connect();
    }

    static void setDay(int year, int month, int day) { Steps::setDate(LocalTime{year, month - 1, day, 12}.date()); }

    // Closes whatever the map opens by itself.
    static void clearMap() {
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(3);
        for (int tries = 0; tries < 20 && (Popup::isAnyOpen() || DueWindows::isWaiting()); tries++) {
            if (Popup::isAnyOpen()) Device::onBackKey.call();
            Steps::advance(2.5);
        }
    }

    static void openMode(std::string_view name) {
        clearMap();
        std::ranges::find(allModes(), name, &NamedMode::name)->open();
    }

    // When it has come, and its window stands still.
    static void pressWhenThere(std::string_view button) {
        const auto isFree = [&] {
            const auto* const found = findButton(button);
            return found && Stage::get().objectAt(middleOf(*found)) == found;
        };
        ASSERT_TRUE(wait(isFree, 60)) << button;
        Steps::advance(1);
        press(button);
    }

    static void waitForBoard() {
        ASSERT_TRUE(wait([] { return road::levels().view && !road::levels().isLevelEnded && MobileMapScreen::isEnable; }));
    }

    // The mode has left nothing behind: the player's own level can be won, and counts.
    static void expectWorkingMap() {
        clearMap();
        road::open("29");
        press("$play");
        Steps::advance(6);
        road::win(1'000'000);
        road::waitForResult();
        EXPECT_EQ(road::player().maxLevel, 30);
    }

    const Guest guest{29};
    TestServer server;
};

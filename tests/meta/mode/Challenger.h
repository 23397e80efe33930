/*
 * A base for tests of the modes: it fixes the date, connects a server and offers `openMode`, which
 * first clears the map of windows and then opens a mode by its name.
 */
#pragma once
#include "harness/Modes.h"
#include "harness/TestServer.h"
#include "meta/map/DueWindows.h"
#include "runtime/time/LocalTime.h"
#include "tests/meta/mode/Playing.h"

// A guest at level 29 with a network, on Tuesday 2 May 2017.
struct Challenger : testing::Test {
    Challenger() {
        setDay(2017, 5, 2);
        server.connect();
    }

    // `LocalTime` counts months from zero, hence the subtraction: May is passed on as 4.
    static void setDay(int year, int month, int day) { Steps::setDate(LocalTime{year, month - 1, day, 12}.date()); }

    // Closes whatever the map opens by itself.
    static void clearMap() {
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(3);
        // A window can be due without being open yet; such a round only lets time pass.
        for (int tries = 0; tries < 20 && (Popup::isAnyOpen() || DueWindows::isWaiting()); tries++) {
            if (Popup::isAnyOpen()) Device::onBackKey.call();
            Steps::advance(2.5);
        }
    }

    static void openMode(std::string_view name) {
        clearMap();
        // The result is used unchecked, so the name has to be in `allModes()`.
        std::ranges::find(allModes(), name, &NamedMode::name)->open();
    }

    const Guest guest{29};
    TestServer server;
};

/*
 * Leads to windows by the steps a player would take. The functions on top either are such ways or
 * build them as closures from the steps in road, and a table gives each a name. reachWindow() runs
 * the way it finds there and opens other windows directly. The game must be running with its map
 * in reach.
 */
#include "tests/support/Ways.h"

#include <map>

#include "base/config/DailyChallengeUtil.h"
#include "harness/Modes.h"
#include "harness/Sight.h"
#include "harness/Windows.h"
#include "meta/heart/HeartsOverController.h"
#include "tests/support/Road.h"

namespace {

using Way = std::function<void()>;

// The closures run after the table is built, so they hold copies of their arguments and no
// references.
Way before(const char* level) {
    return [=] { road::open(level); };
}
Way winning(const char* level, int points) {
    return [=] {
        road::start(level);
        road::win(points);
        ASSERT_TRUE(wait([] { return road::result().view != nullptr; }, 40));
    };
}
Way runningOut(const char* level, bool givesUp) {
    return [=] {
        road::start(level);
        road::lose();
        if (givesUp) press("$end");
        // Without giving up this is true at once, as lose() has already waited for the offer to
        // continue.
        ASSERT_TRUE(wait([=] { return !givesUp || road::result().view; }));
    };
}
Way toMode(std::string_view name, int stage = 1) {
    return [=] {
        DailyChallengeUtil::currentLevel = stage;
        std::ranges::find(allModes(), name, &NamedMode::name)->open();
        Steps::advance(1);
    };
}
Way losingMode(std::string_view name, int stage, const char* playButton) {
    return [=] {
        toMode(name, stage)();
        ASSERT_TRUE(wait([=] { return Sight::findInReach(playButton); }));
        Steps::advance(1);
        press(playButton);
        // The board has to be ready before lose() may end the level.
        ASSERT_TRUE(wait([] { return road::levels().view && !road::levels().isLevelEnded && MobileMapScreen::isEnable; }));
        road::lose();
        press("$end");
    };
}
// Unlike road::play() this doesn't wait for the board, so the way ends right after the tap.
void leaveForLevel() {
    road::open("7");
    press("$play");
}
void askToQuit() {
    road::start("7");
    make<LevelQuitView>(true);
}
void askForLives() {
    UserDataController::getInstance().changeHeartsAmount(-2);
    HeartsOverController::getInstance().loadAndShow();
}

// Building the table runs none of the ways. The ways "won" and "won-badly" meet the same goals of
// level 7 and differ only in their points, 1'000'000 against 1.
const std::map<std::string_view, Way> WAYS = {
    {"tips", leaveForLevel},
    {"quit", askToQuit},
    {"level", before("7")},
    {"level-two-goals", before("36")},
    {"level-owl", before("10")},
    {"won", winning("7", 1'000'000)},
    {"won-badly", winning("7", 1)},
    {"won-owl", winning("20", 20'000)},
    {"lost", runningOut("7", true)},
    {"lost-two-goals", runningOut("36", true)},
    {"lost-owl", runningOut("30", true)},
    {"continue", runningOut("7", false)},
    {"continue-bomb", runningOut("36", false)},
    {"daily-challenge", toMode("daily", 2)},
    {"daily-challenge-won", toMode("daily", DailyChallengeUtil::FINISHED)},
    {"daily-challenge-continue", losingMode("daily", 2, "$play")},
    {"word-challenge", toMode("word")},
    {"word-challenge-lost", losingMode("word", 1, "$button")},
    {"endless", toMode("endless")},
    {"help-all", before("36")},
    {"lives", askForLives},
};

}

void reachWindow(std::string_view name) {
    if (!road::player().hasLife()) UserDataController::getInstance().changeHeartsAmount(3);
    const auto way = WAYS.find(name);
    // The cast gives both branches the type void, whatever openWindow() returns.
    way == WAYS.end() ? void(openWindow(name)) : way->second();
}

/*
 * Goes through the windows of three modes in a single play and reports the slowest frame of each.
 * The order is fixed by the way through the game: the daily challenge has to be entered, played
 * and lost before its later windows appear. Only what happens inside film has a scene; the ways
 * between are left out.
 */
#include "harness/Modes.h"

#include <map>

#include "base/config/DailyChallengeUtil.h"
#include "bench/Bench.h"
#include "bench/Session.h"
#include "game/level/flow/LevelController.h"
#include "harness/Finger.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

// The windows of the daily challenge, the words of the day and the endless challenge, each opened for the first time since the start.
static const Bench modes("modes", [] {
    const auto frames = Session::film(3, 29, [](Session& session) {
        const auto film = [&](const char* window, const std::function<void()>& open) {
            session.scene = window;
            open();
            Steps::advance(2);
            session.scene = nullptr;
        };
        // The name has to be among the modes, for what is found is used without a check.
        const auto openMode = [](std::string_view name) { std::ranges::find(allModes(), name, &NamedMode::name)->open(); };
        const auto close = [] {
            press("$close");
            Steps::advance(3);
        };
        film("the words of the day", [&] { openMode("word"); });
        close();

        // The way to the game's screen loads the pictures of the board, as for any level.
        auto& daily = DailyChallengeController::getInstance();
        DailyChallengeUtil::currentLevel = 2;
        daily.enter();
        Steps::advance(2);
        press("$play");
        Steps::advance(8);
        // With nothing left, the check that follows finds the level at its end, so no moves need
        // to be played.
        LevelController::getInstance().setChallengeLeft(0);
        LevelController::getInstance().checkLevelEnded();
        Steps::advance(3);
        film("the second offer to go on", [] { press("$end"); });
        press("$end");
        Steps::advance(1.9);
        // Nothing is pressed, as this window comes by itself. Filming starts 1.9 seconds after the
        // last press and goes on for 2.
        film("the daily challenge between stages", [] {});
        close();

        // Delayed, so that the entering happens within a filmed step and its time falls into a
        // frame.
        film("the daily challenge from the map", [&] { delayedCall(0.1, {&daily, &DailyChallengeController::enter}); });
        close();
        film("the endless challenge", [&] { openMode("endless"); });
    });
    std::map<std::string, double> slowest;
    // film has already taken the calmest of three tries for each frame, so this is the worst frame
    // that comes back every time.
    for (const auto& frame : frames) slowest[frame.scene] = std::max(slowest[frame.scene], frame.real);
    for (const auto& [window, milliseconds] : slowest) Bench::report(Text::join("opening ", window), milliseconds, "ms", Bench::FRAME);
});

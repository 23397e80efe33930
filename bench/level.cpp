/*
 * Measures what surrounds a level and the playing of it: the way into the first one, the ways
 * between the screens, the frames of whole levels, and memory over a long tour. Each benchmark
 * films a play in a child. The first three work on the frames that come back, while the last names
 * no scene and reports from within the child.
 */
#include <algorithm>
#include <map>

#include "bench/Bench.h"
#include "bench/Session.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "harness/Finger.h"
#include "harness/Tour.h"
#include "harness/Windows.h"
#include "meta/loading/GameLoaderView.h"
#include "runtime/time/Steps.h"

namespace {

// In milliseconds, like the times of a frame that it is compared with.
constexpr double FRAME = Steps::STEP / 1000.0;

LevelController& levels() { return LevelController::getInstance(); }

// What a player meets on the map besides the levels' own windows.
constexpr const char* MAP_WINDOWS[] = {"daily-prize-3", "quests",      "rating",     "reward",         "last-level",       "store",
                                       "starter-pack",  "super-pack",  "inbox",      "send-lives",     "invite",           "passed-level",
                                       "passed-points", "store-super", "other-game", "champions-pack", "play-with-friends"};

}

// Of the first level after a start, for which all pictures are still to be read.
static const Bench opening("opening", [] {
    const auto frames = Session::film(5, Tour::HIGHEST_LEVEL, [](Session& session) {
        levels().showDetail("821");
        Steps::advance(2);
        session.scene = "tips";
        // The scene is named before the press, so that the frames of the tap itself are kept. The
        // loader has to be on when press returns, or the loop ends at once.
        press("$play");
        while (GameLoaderView::isOn) Steps::advance(0.01);
    });
    constexpr double WAITS = 500 + 100;
    double sum = -FRAME;  // in which the finger is down
    // A frame that is ready early still lasts until the screen shows the next: one of 4 ms counts
    // as about 16.7, one of 40 ms as 40.
    for (const auto& frame : frames) sum += std::max(frame.real, FRAME);
    Bench::report("the first frame of a level, later than its waits", sum - WAITS, "ms", 300);
    Bench::report("… the slowest frame of its tip", std::ranges::max(frames, {}, &Session::Frame::real).real, "ms", Bench::FRAME);
});

// Between the screens, from the tap on.
static const Bench ways("ways", [] {
    const auto frames = Session::film(3, Tour::HIGHEST_LEVEL, [](Session& session) {
        const auto film = [&](const char* way, const char* button) {
            session.scene = way;
            press(button);
            Steps::advance(4);
            session.scene = nullptr;
        };
        levels().showDetail("821");
        Steps::advance(2);
        film("to a level", "$play");
        // Time without a scene, in which steps pass but no frames are kept.
        Steps::advance(4);
        levels().quitLevel();
        Steps::advance(10);
        film("back to the map", "LevelResultClose.png");
    });
    std::map<std::string, double> slowest;
    // A new entry starts at 0, so the first frame of a way sets it.
    for (const auto& frame : frames) slowest[frame.scene] = std::max(slowest[frame.scene], frame.cpu);
    for (const auto& [way, milliseconds] : slowest) Bench::report("the slowest frame " + way, milliseconds, "ms", Bench::FRAME);
});

// What a player feels as a hitch: a frame that is not ready when the screen is.
static const Bench hitches("hitches", [] {
    const auto frames = Session::film(2, Tour::HIGHEST_LEVEL, [](Session& session) {
        // Runs after the drawing, so a scene chosen here holds from the next step on. The order
        // matters: windows after a level come first, as they may stand over a level that still has
        // its view. Where nothing fits, as on the map, no frames are kept.
        session.onFrame = [&] {
            const auto& result = LevelResultController::getInstance();
            session.scene = result.view || result.continueView ? "windows after a level"
                            : !levels().view                   ? nullptr
                            : levels().isLevelEnded            ? "the end of a level"
                            : GpuGlobal::CONTAINER->touchable  ? "play"
                                                               : nullptr;
        };
        Tour tour;
        for (const int level : {181, 20}) tour.play(level);
    });
    std::map<std::string, std::vector<double>> scenes;
    for (const auto& frame : frames) scenes[frame.scene].push_back(frame.cpu);
    for (auto& [scene, times] : scenes) {
        std::sort(times.begin(), times.end());
        Bench::report("a frame of " + scene, times[times.size() / 2], "ms", 2);
        // Of 200 sorted times this is the one at 198, with one slower. Up to 100 times it is the
        // last, the same as the slowest of all.
        Bench::report("… of a hundred the slowest", times[times.size() * 99 / 100], "ms");
        Bench::report("… the slowest of all", times.back(), "ms", Bench::FRAME);
    }
});

// Plays the same tour twice in one process. What is loaded once and kept is there after the first
// round, so growth in the second shows what piles up.
static const Bench memory("memory", [] {
    Session::film(1, Tour::HIGHEST_LEVEL, [](Session& session) {
        double peak = 0;
        session.onFrame = [&] {
            // Seldom drawn, the driver frees textures late. While the robot plays there are no new ones.
            const bool isPlaying = levels().view && !levels().isLevelEnded && !GameLoaderView::isOn;
            session.stepsAFrame = isPlaying ? 30 : 2;
            // Asking for the peak also resets it, so the highest so far is kept here.
            peak = std::max(peak, Bench::peakMegabytes());
        };
        Tour tour;
        const auto playAll = [&] {
            for (size_t i = 0; i < Tour::LEVELS.size(); i++) {
                tour.traveller.returnToMap();
                // There are fewer windows than levels, so they come round again: with 17 of them,
                // level 17 has the same window as level 0.
                openWindow(MAP_WINDOWS[i % std::size(MAP_WINDOWS)]);
                Steps::advance(1);
                tour.play(Tour::LEVELS[i]);  // which closes that window first
            }
            return Bench::megabytes();
        };
        const double first = playAll();
        Bench::report("memory on the map after fifty levels and as many windows", first, "MB", 160);
        // The game's own time, from milliseconds to minutes, not how long the benchmark ran.
        Bench::report("… which took", Steps::now() / 60e3, "min");
        const double second = playAll();
        Bench::report("… after the same fifty again", second, "MB", 160);
        Bench::report("… grown by", second - first, "MB", 5);
        Bench::report("… the most at any moment", peak, "MB", 250);
    });
});

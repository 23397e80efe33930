/*
 * Films the chain of blasts after the worst word, then the board as it fills again, and compares
 * the game's time for a frame with that of a bare loop. Frames are sorted by scene into two sums
 * for the averages, while the slowest frame and the highest counts are taken over both.
 */
#include "bench/Bench.h"
#include "bench/Session.h"
#include "bench/WorstWord.h"
#include "game/level/flow/LevelController.h"
#include "harness/Tour.h"
#include "runtime/time/Steps.h"

static const Bench frame("frame", [] {
    const auto frames = Session::film(5, Tour::HIGHEST_LEVEL, [](Session& session) {
        drawWorstWord();
        session.scene = "blast";
        session.drawsBare = true;
        Steps::advance(0.5);
        session.scene = "fall";
        Steps::advance(2);
        // Guards against measuring a quiet board. The exception ends the child with a failure, on
        // which film throws too.
        if (LevelController::getInstance().currLevelModel->vGoals.front().current < 65)
            throw std::runtime_error("The board has not gone off.");
    });
    struct Sum {
        double ours = 0, bare = 0, count = 0;
    } blast, fall;
    double slowest = 0;
    size_t drawCalls = 0, triangles = 0;
    for (const auto& frame : frames) {
        auto& sum = frame.scene == std::string_view("blast") ? blast : fall;
        sum = {sum.ours + frame.cpu, sum.bare + frame.bare, sum.count + 1};
        slowest = std::max(slowest, frame.cpu);
        drawCalls = std::max(drawCalls, frame.drawCalls);
        triangles = std::max(triangles, frame.triangles);
    }
    Bench::report("a frame of a full board in a chain of blasts", blast.ours / blast.count, "ms", 2);
    // Sums are divided, not single frames, so long frames weigh more: 30 ms against 25 ms give
    // 1.2.
    Bench::report("… times a bare loop with the same triangles", blast.ours / blast.bare, "", 1.3);
    Bench::report("a frame while the board fills again", fall.ours / fall.count, "ms", 2);
    Bench::report("… times a bare loop with the same triangles", fall.ours / fall.bare, "");
    Bench::report("of both the slowest frame", slowest, "ms", 2);
    Bench::report("… the most draw calls", double(drawCalls), "", 25);
    Bench::report("… the most triangles", double(triangles), "");
});

#include "bench/Bench.h"
#include "bench/Session.h"
#include "bench/WorstWord.h"
#include "game/level/flow/LevelController.h"
#include "runtime/time/Steps.h"
#include "tests/support/Tour.h"

static const Bench frame("frame", [] {
    const auto frames = Session::film(5, Tour::HIGHEST_LEVEL, [](Session& session) {
        drawWorstWord();
        session.scene = "blast";
        session.drawsBare = true;
        Steps::advance(2.5);
        if (LevelController::getInstance().currLevelModel->vGoals.front().current < 65)
            throw std::runtime_error("The board has not gone off.");
    });
    double ours = 0, bare = 0, slowest = 0;
    size_t drawCalls = 0, triangles = 0;
    for (const auto& frame : frames) {
        ours += frame.cpu;
        bare += frame.bare;
        slowest = std::max(slowest, frame.cpu);
        drawCalls = std::max(drawCalls, frame.drawCalls);
        triangles = std::max(triangles, frame.triangles);
    }
    Bench::report("a frame of a full board in a chain of blasts", ours / double(frames.size()), "ms", 2);
    Bench::report("… the slowest", slowest, "ms", 2);
    Bench::report("… times a bare loop with the same triangles", ours / bare, "", 1.3);
    Bench::report("… the most draw calls", double(drawCalls), "", 25);
    Bench::report("… the most triangles", double(triangles), "");
});

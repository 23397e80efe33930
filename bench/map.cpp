/*
 * Starts the game on its map in a forked child, pushes the map along sixty times and reports frame
 * times and memory. It does without Session's hooks: play runs a step and draws it by itself, once
 * for each frame, and both the start and the pushes go through it.
 */
#include <sys/wait.h>
#include <unistd.h>

#include "app/MainAndroid.h"
#include "bench/Bench.h"
#include "bench/Session.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/DailyPrize.h"
#include "harness/Folder.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/gpu/Window.h"
#include "runtime/time/Steps.h"

namespace {

// A long trip over the map: push after push, down from level 1000.
void travel() {
    Window window({"Bench", {}, 1080, 1920, 480});
    Worker worker;
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    States::setData(States::USER_DATA_MAX_LEVEL, 1000);
    skipDailyPrizes();
    const auto game = make<MainAndroid>();
    std::vector<double> frames;
    const auto play = [&](int count) {
        for (int i = 0; i < count; i++) {
            // The clock covers the step and its drawing. Waiting for the picture and for the
            // worker comes after it has been read.
            const double begin = Bench::threadMilliseconds();
            Steps::frame(Steps::STEP);
            window.renderer().draw(Stage::get());
            frames.push_back(Bench::threadMilliseconds() - begin);
            Session::waitForPicture();
            worker.finish();
        }
    };
    // Lets the start pass, 5 seconds at 60 frames a second. Its frames are then dropped, so that
    // loading doesn't count as flying.
    play(300);
    const double atFirst = Bench::megabytes();
    frames.clear();
    auto& stage = Stage::get();
    double halfway = 0;
    for (int push = 0; push < 60; push++) {
        // Taken after 30 of the 60 pushes, when what the map needs in flight has been loaded once.
        if (push == 30) halfway = Bench::megabytes();
        stage.touch(Touch::began, 0, {500, 1600});
        // Six moves of 200 take the finger from 1600 up to 400, with a frame before each. After it
        // lifts, 40 more frames let the map fly on, so a push makes 46 frames and the trip 2760.
        for (int i = 1; i <= 6; i++) {
            play(1);
            stage.touch(Touch::moved, 0, {500, 1600 - i * 200.0});
        }
        stage.touch(Touch::ended, 0, {500, 400});
        play(40);
    }
    std::sort(frames.begin(), frames.end());
    Bench::report("a frame of the map as it flies", frames[frames.size() / 2], "ms", 2);
    Bench::report("… of a hundred the slowest", frames[frames.size() * 99 / 100], "ms");
    Bench::report("… the slowest of all", frames.back(), "ms", Bench::FRAME);
    // Counts down from 100 to the first key: if that is 70, it reports 30.
    Bench::report("sections on the way", 100 - SectionController::getInstance().view->dSection.begin()->first, "");
    Bench::report("memory at the start", atFirst, "MB", 250);
    Bench::report("… and after the trip", Bench::megabytes(), "MB", 250);
    Bench::report("… grown in its second half by", Bench::megabytes() - halfway, "MB", 5);
}

}

// In a process of its own, for the whole game runs there.
static const Bench map("map", [] {
    const StorageFolder folder;
    std::fflush(stdout);
    const pid_t game = fork();
    if (game == 0) {
        travel();
        std::fflush(stdout);
        // Leaves without destructors, so the folder made before the fork is cleaned up by the
        // parent alone.
        _exit(0);
    }
    waitpid(game, nullptr, 0);
});

/*
 * Plays the game in forked children and brings home what its frames cost. For each try, film forks
 * a child that builds a Session and lets the play advance Steps. In a step, the hook on
 * deliverTouches notes the clocks and draw, called on saving, reads them again and keeps a Frame
 * while a scene is named. The child writes its frames as raw bytes to a temporary file, which the
 * parent reads once the child has ended. The tries are then merged into one list.
 */
#include "bench/Session.h"

#include <SDL.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/MainAndroid.h"
#include "bench/Bench.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/DailyPrize.h"
#include "harness/Folder.h"
#include "runtime/core/Random.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/time/Steps.h"

void Session::waitForPicture() { reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"))(); }

std::vector<Session::Frame> Session::film(int tries, int highestLevel, const std::function<void(Session&)>& play) {
    std::vector<Frame> calmest;
    for (int i = 0; i < tries; i++) {
        const StorageFolder folder;
        auto* const reel = std::tmpfile();
        // Text still in the buffer would be copied into the child by fork and printed a second
        // time when that flushes.
        std::fflush(stdout);
        const pid_t game = fork();
        if (game == 0) {
            const auto session = make<Session>(highestLevel);
            play(*session);
            // A scene travels as a bare address. The parent can read it because a fork keeps
            // addresses, so the name has to exist before the fork, as a literal does.
            std::fwrite(session->frames.data(), sizeof(Frame), session->frames.size(), reel);
            // _exit runs no destructors and flushes no streams, so without this the reel and the
            // child's reports would be lost.
            std::fflush(nullptr);
            _exit(0);
        }
        int status = 0;
        waitpid(game, &status, 0);
        if (status != 0) throw std::runtime_error("The game has failed.");

        // Parent and child share the position in the file, which stands at its end after the
        // child's writing.
        std::rewind(reel);
        std::vector<Frame> frames;
        for (Frame frame; std::fread(&frame, sizeof frame, 1, reel) == 1;) frames.push_back(frame);
        std::fclose(reel);
        if (i > 0 && frames.size() != calmest.size()) throw std::runtime_error("The play is not the same each time.");
        for (size_t at = 0; at < calmest.size(); at++) {
            // Each time is the least of its own, not of one best try: cpu 3.1, 2.4 and 2.8 give
            // 2.4, even if real was least in another try. Draw calls and triangles are those of
            // the last try.
            for (const auto time : {&Frame::cpu, &Frame::real, &Frame::bare})
                frames[at].*time = std::min(frames[at].*time, calmest[at].*time);
        }
        calmest = frames;
    }
    if (getenv("FRAMES")) {
        for (const auto& [scene, cpu, real, bare, drawCalls, triangles] : calmest)
            std::printf("%-24s cpu %6.2f real %6.2f bare %5.2f calls %2zu triangles %zu\n", scene, cpu, real, bare, drawCalls, triangles);
    }
    return calmest;
}

Session::Session(int highestLevel) {
    Device::network = false;
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    States::setData(States::USER_DATA_MAX_LEVEL, highestLevel);
    skipDailyPrizes();
    game = make<MainAndroid>();
}

// A frame lasts from the touches to the picture, which comes after the saving. What a robot thinks in between is not the game's time.
void Session::build() {
    // The former handler is captured before the new one takes its place, so it still runs, after
    // the clocks are read.
    Steps::deliverTouches = [this, deliver = Steps::deliverTouches] {
        begin = {.scene = scene,
                 .cpu = Bench::threadMilliseconds(),
                 .real = Bench::realMilliseconds(),
                 .bare = 0,
                 .drawCalls = 0,
                 .triangles = 0};
        deliver();
    };
    Steps::onSave.add({this, &Session::draw});
    Steps::advance(4);
    // Comes after the start, so that random numbers drawn there don't shift those of the play.
    reseed();
}

void Session::reseed() {
    Random::rules().seed(1);
    Random::looks().seed(1);
}

void Session::draw() {
    // Steps are counted only while no scene is named: with 10, the 10th, 20th and 30th are drawn.
    if (scene || ++steps % stepsAFrame == 0) {
        auto& renderer = window.renderer();
        const bool isNew = renderer.draw(Stage::get());
        // Both clocks are read before the wait for the picture, which therefore counts in neither.
        const double cpu = Bench::threadMilliseconds() - begin.cpu, real = Bench::realMilliseconds() - begin.real;
        if (isNew) waitForPicture();
        if (scene) frames.push_back({scene, cpu, real, drawsBare && isNew ? drawBare() : 0, renderer.drawCalls(), renderer.triangles()});
    }
    worker.finish();  // so that its pictures come with the same frame each time
    onFrame();
}

double Session::drawBare() {
    const auto& [corners, runs] = window.renderer().lastFrame();
    auto* const bare = SDL_GetRenderer(SDL_GL_GetCurrentWindow());
    const double before = Bench::threadMilliseconds();
    SDL_RenderClear(bare);
    size_t first = 0;
    // A run ends before the corner at its end: ends of 6 and 18 mean corners 0 to 5 and 6 to 17.
    // Without indices SDL takes three corners in a row as a triangle.
    for (const auto& [page, end] : runs) {
        SDL_RenderGeometry(bare, page, &corners[first], int(end - first), nullptr, 0);
        first = end;
    }
    SDL_RenderPresent(bare);
    const double cpu = Bench::threadMilliseconds() - before;
    waitForPicture();
    return cpu;
}

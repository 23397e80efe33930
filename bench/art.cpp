#include "bench/Bench.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Raster.h"

// What a window's drawing costs on the worker's thread. The window slides in that much later.
static const Bench art("art", [] {
    constexpr const char* WINDOW = "mcLevelDetail";
    const auto draw = [](double stageWidth) {
        const auto clip = ClipLibrary::app().create(WINDOW);
        const double scale = stageWidth / 480;
        Bitmap bitmap(int(clip->width() * scale), int(clip->height() * scale));
        Raster::draw(*clip, bitmap, {scale, 0, 0, scale, 0, 0});
    };
    // The game draws this one unseen, behind its loading screen. The first that a player meets is measured by "taps".
    Bench::report("the unseen first window of a run, 1080 wide", Bench::milliseconds(1, [&] { draw(1080); }), "ms");
    Bench::report("a window, 1080 wide", Bench::milliseconds(15, [&] { draw(1080); }), "ms", 50);
    Bench::report("a window, 1536 wide", Bench::milliseconds(15, [&] { draw(1536); }), "ms", 80);
    Bench::report("another copy of its clip", Bench::milliseconds(100, [] { ClipLibrary::app().create(WINDOW); }), "ms");
});

/*
 * Measures the slowest frame while a window opens, on two sizes of screen. For each size a new
 * window and worker are made and a loading screen is shown and removed. Then open is called once
 * for the first window and 15 times more for the later ones, of which the median is reported.
 */
#include <array>

#include "base/language/LanguageController.h"
#include "bench/Bench.h"
#include "bench/Session.h"
#include "engine/picture/BitmapDataUtil.h"
#include "harness/Screen.h"
#include "meta/loading/ConnectionErrorView.h"
#include "meta/loading/PreloaderView.h"
#include "runtime/core/Text.h"
#include "runtime/display/Worker.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/gpu/Window.h"

// The slowest frame from the tap that opens a window until it stands there.
static const Bench windows("windows", [] {
    BitmapDataUtil::init();
    LanguageController::init("en");
    constexpr std::pair<int, int> SCREENS[] = {{1080, 1920}, {1536, 2048}};
    for (const auto& [width, height] : SCREENS) {
        Window window({"Runemeadow", {}, width, height});
        Worker worker;
        screenOf(width, height);
        const auto loading = make<PreloaderView>(*Stage::get().classic);
        for (int frame = 0; frame < 5; frame++) {  // until it is seen
            window.renderer().draw(Stage::get());
            worker.finish();
            Steps::frame(Steps::STEP);
        }
        loading->destroy();
        const auto open = [&] {
            double slowest = 0;
            Ref<ConnectionErrorView> view;
            for (int frame = 0; frame < 40; frame++) {
                const double begin = Bench::realMilliseconds();
                // Made within the first timed frame, so that building the view counts as part of
                // the opening.
                if (!view) view = make<ConnectionErrorView>(true);
                Steps::frame(Steps::STEP);
                window.renderer().draw(Stage::get());
                slowest = std::max(slowest, Bench::realMilliseconds() - begin);
                // Waits only after the time has been taken, so neither the picture nor the
                // worker's remaining work adds to this frame, and the next one starts without
                // them.
                Session::waitForPicture();
                worker.finish();
            }
            // Lets the next call build a new view instead of finding this one on the stage.
            view->destroy();
            return slowest;
        };
        const auto report = [&](const char* what, double milliseconds) {
            Bench::report(Text::join(what, ", ", width, " wide"), milliseconds, "ms", Bench::FRAME);
        };
        report("the first window after the loading screen", open());
        std::array<double, 15> later;
        std::ranges::generate(later, open);
        std::ranges::sort(later);
        // The middle of 15 sorted values, at index 7, so a single slow run doesn't decide the
        // figure.
        report("another one", later[later.size() / 2]);
    }
});

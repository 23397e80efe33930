#include "base/language/LanguageController.h"
#include "bench/Bench.h"
#include "engine/picture/BitmapDataUtil.h"
#include "harness/Screen.h"
#include "meta/loading/ConnectionErrorView.h"
#include "meta/loading/PreloaderView.h"
#include "runtime/core/Text.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/gpu/Window.h"

// From the tap that opens a window to its first frame.
static const Bench windows("windows", [] {
    BitmapDataUtil::init();
    LanguageController::init("en");
    struct {
        int width, height;
        double budget;
    } const screens[] = {{1080, 1920, 50}, {1536, 2048, 80}};
    for (const auto& [width, height, budget] : screens) {
        Window window({"Runemeadow", {}, width, height});
        screenOf(width, height);
        const auto loading = make<PreloaderView>(*Stage::get().classic);
        window.renderer().draw(Stage::get());
        loading->destroy();
        const auto open = [&] {
            const auto view = make<ConnectionErrorView>(true);
            Steps::advance(0.02);
            window.renderer().draw(Stage::get());
            return view;
        };
        const auto report = [&](const char* what, double milliseconds) {
            Bench::report(Text::join(what, ", ", width, " wide"), milliseconds, "ms", budget);
        };
        report("the first one after the loading screen", Bench::milliseconds(1, [&] { open()->destroy(); }));
        report("a window opens", Bench::milliseconds(15, [&] { open()->destroy(); }));
    }
});

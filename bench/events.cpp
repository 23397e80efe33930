#include "harness/Events.h"

#include <map>

#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Finger.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

// The windows of friend challenges, the seasonal event and the chests, each opened for the first time since the start.
static const Bench events("events", [] {
    static const auto windows = Events::withWindows({});
    const auto frames = Session::film(3, 62, [](Session& session) {
        for (const auto& window : windows) {
            session.scene = window.name.c_str();
            window.open();
            Steps::advance(1.5);
            session.scene = nullptr;
            tap(*Events::findWayOut());
            Steps::advance(3);
        }
    });
    std::map<std::string, double> slowest;
    for (const auto& frame : frames) slowest[frame.scene] = std::max(slowest[frame.scene], frame.real);
    for (const auto& [window, milliseconds] : slowest) Bench::report(Text::join("opening ", window), milliseconds, "ms", Bench::FRAME);
});

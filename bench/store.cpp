#include <map>

#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Windows.h"
#include "meta/store/StoreController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

// The gold store with its tiles, and the packs, each opened for the first time since the start.
static const Bench store("store", [] {
    const auto frames = Session::film(3, 29, [](Session& session) {
        for (const auto* const name : {"store", "store-champions", "starter-pack", "super-pack"}) {
            session.scene = name;
            delayedCall(0, {&session, [name] { openWindow(name); }});  // within a frame, to be counted
            Steps::advance(2);
            session.scene = nullptr;
            StoreController::getInstance().hide();
            Steps::advance(1);
        }
    });
    std::map<std::string, double> slowest;
    for (const auto& frame : frames) slowest[frame.scene] = std::max(slowest[frame.scene], frame.real);
    for (const auto& [window, milliseconds] : slowest) Bench::report(Text::join("opening ", window), milliseconds, "ms", Bench::FRAME);
});

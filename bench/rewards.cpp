#include <algorithm>

#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Windows.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

// The windows of prizes and quests, each as the first since the start.
static const Bench rewards("rewards", [] {
    for (const char* name : {"daily-prize-3", "quests", "quest-done", "rating", "other-game"}) {
        const auto frames = Session::film(3, 15, [name](Session& session) {
            session.scene = name;
            delayedCall(0, {&session, [name] { openWindow(name); }});  // within a step, like a tap
            Steps::advance(1.5);
        });
        Bench::report(Text::join("the window ", name, " opens"), std::ranges::max(frames, {}, &Session::Frame::real).real, "ms",
                      Bench::FRAME);
    }
});

#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Finger.h"
#include "harness/Windows.h"
#include "meta/ui/Popup.h"
#include "runtime/device/Device.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

// The windows that the phone never opens by itself, and the wheel while it turns.
static const Bench offers("offers", [] {
    static constexpr const char* WINDOWS[] = {"power-promotion", "gold-promotion", "daily-deal",    "gift",  "gift-friends",
                                              "gift-packages",   "gift-sent",      "gift-received", "wheel"};
    static constexpr const char *TURNS = "the wheel turns", *PRIZE = "wheel-prize";
    const auto frames = Session::film(3, 5, [](Session& session) {
        for (const auto* const name : WINDOWS) {
            if (Popup::isAnyOpen()) Device::onBackKey.call();
            Steps::advance(1);
            session.scene = name;
            delayedCall(0, {&session, std::ranges::find(allWindows(), name, &NamedWindow::name)->open});  // within a step, like a tap
            Steps::advance(1.5);
            session.scene = nullptr;
        }
        press("$button");
        session.scene = TURNS;
        Steps::advance(4);
        session.scene = PRIZE;
        Steps::advance(2);
    });
    const auto slowest = [&](std::string_view scene, double Session::Frame::*time) {
        double most = 0;
        for (const auto& frame : frames) most = std::max(most, frame.scene == scene ? frame.*time : 0);
        return most;
    };
    for (const auto* const name : WINDOWS) Bench::report(std::string(name) + " opens", slowest(name, &Session::Frame::real), "ms", 50);
    Bench::report("wheel-prize opens", slowest(PRIZE, &Session::Frame::real), "ms", 50);
    double sum = 0, count = 0;
    for (const auto& frame : frames) {
        if (frame.scene != std::string_view(TURNS)) continue;
        sum += frame.cpu;
        count++;
    }
    Bench::report("the wheel turns, a frame", sum / count, "ms", 2);
    Bench::report("the wheel turns, the slowest", slowest(TURNS, &Session::Frame::cpu), "ms", 16);
});

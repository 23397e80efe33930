/*
 * Films two long lists as they open and as a finger drags them, then reports on each. The table of
 * lists ties the halves together: its texts name the scenes in the child and pick out the frames
 * in the parent.
 */
#include "harness/Friends.h"

#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Finger.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

// The two long lists, for a player with 500 friends of each kind.
static const Bench friends("friends", [] {
    static constexpr struct {
        const char *opens, *dragged;
        void (*open)();
    } LISTS[] = {
        {"the inbox opens", "the inbox is dragged", [] { Friends::openInbox(60); }},
        {"the invitation opens", "the invitation is dragged", [] { Friends::openInvite(50, true); }},
    };
    const auto frames = Session::film(3, 5, [](Session& session) {
        Friends::add(500, true);
        Friends::add(500, false);
        const Point low{Stage::get().area.width / 2, 1150}, high{low.x, 700};
        for (const auto& list : LISTS) {
            session.scene = list.opens;
            // The clocks start when a step delivers its touches, so work done between two steps
            // would be missing from the frame.
            delayedCall(0, {&session, list.open});  // within a step, like a tap
            Steps::advance(1.5);
            session.scene = list.dragged;
            for (int i = 0; i < 8; i++) slide(low, high);
            session.scene = nullptr;
            press("$close");
            Steps::advance(1);
        }
    });
    for (const auto& list : LISTS) {
        double opening = 0, slowest = 0, sum = 0, count = 0;
        for (const auto& frame : frames) {
            // This compares addresses, not texts. It works because the scene was set from this
            // same table, whose addresses the fork keeps. Opening is judged by the real time, with
            // its waits for the disk, and dragging by the thread's own.
            if (frame.scene == list.opens) opening = std::max(opening, frame.real);
            if (frame.scene != list.dragged) continue;
            slowest = std::max(slowest, frame.cpu);
            sum += frame.cpu;
            count++;
        }
        Bench::report(list.opens, opening, "ms", Bench::FRAME);
        Bench::report(Text::join(list.dragged, ", a frame"), sum / count, "ms", 2);
        Bench::report(Text::join(list.dragged, ", the slowest"), slowest, "ms", Bench::FRAME);
    }
});

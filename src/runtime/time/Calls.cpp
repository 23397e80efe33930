/*
 * Runs callbacks when their time comes on one of two clocks. Calls::add() puts a shared State into
 * the queue of its clock, and the State remembers its place there so that cancel() can take it
 * out. runDue() takes due calls from the heads of both queues. A State without a queue is over.
 */
#include "runtime/time/Calls.h"

#include <cmath>
#include <map>

#include "runtime/time/Steps.h"

namespace {
using Queue = std::multimap<int64_t, Ref<TimedCall::State>>;  // by due time; equal ones stay in the order of asking
auto* const queues = new Queue[2];                            // never freed: some calls still wait at the end
uint64_t asked = 0;
}

struct TimedCall::State {
    Callback callback;
    Queue* queue;
    Queue::iterator place;
    uint64_t number;
};

bool TimedCall::isWaiting() const { return state && state->queue; }

void TimedCall::cancel() {
    if (!isWaiting()) return;
    // Keeps the State alive: erase() gives up the queue's reference, and the lines below still use
    // it.
    const auto kept = state;
    kept->queue->erase(kept->place);
    kept->queue = nullptr;
    kept->callback = {};
}

TimedCall delayedCall(double seconds, Callback callback) { return Calls::add(Calls::tweenClock, seconds * 1e6, std::move(callback)); }

TimedCall timeout(double milliseconds, Callback callback) { return Calls::add(Calls::runClock, milliseconds * 1e3, std::move(callback)); }

TimedCall Calls::add(Clock clock, double microseconds, Callback callback) {
    TimedCall call;
    auto& queue = queues[clock];
    call.state = std::make_shared<TimedCall::State>(TimedCall::State{std::move(callback), &queue, {}, asked++});
    call.state->place = queue.emplace(Steps::time(clock == runClock) + std::llround(std::max(microseconds, 0.0)), call.state);
    return call;
}

void Calls::runDue() {
    const auto known = asked;  // what is asked for from here on waits for the next step
    const int64_t now[] = {Steps::time(false), Steps::time(true)};
    // Only the head needs a look: a call asked for meanwhile is due now at the earliest and stands
    // behind older ones of that time.
    const auto firstDue = [&](Clock clock) -> TimedCall::State* {
        const auto first = queues[clock].begin();
        return first != queues[clock].end() && first->first <= now[clock] && first->second->number < known ? first->second.get() : nullptr;
    };
    while (true) {
        auto *tweens = firstDue(tweenClock), *run = firstDue(runClock);
        if (!tweens && !run) return;
        auto* next = tweens ? tweens : run;
        if (tweens && run) {
            // Late by 100 on the tween clock and by 150 on the run clock: the run call goes first.
            const int64_t late = now[tweenClock] - tweens->place->first, lateRun = now[runClock] - run->place->first;
            if (lateRun > late || (lateRun == late && run->number < tweens->number)) next = run;
        }
        // A copy, because cancel() clears the original. Cancelling first means that the call no
        // longer counts as waiting while it runs.
        const auto callback = next->callback;
        TimedCall{next->place->second}.cancel();
        Steps::guarded(callback);
    }
}

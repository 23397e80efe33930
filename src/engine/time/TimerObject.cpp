/*
 * Runs a countdown as a chain of one-second calls. Each tick broadcasts the current value and
 * steps it by `inc`. Then it waits for the next second or, once the value is below `min`,
 * broadcasts COMPLETE. `begin` marks the start of the running second, and resuming shifts it so
 * that a pause doesn't count.
 */
#include "engine/time/TimerObject.h"

#include "engine/event/EventBroadcaster.h"
#include "runtime/time/Steps.h"

namespace {
constexpr double SECOND = 1000;
}

TimerObject::TimerObject(std::string name, int min, int max, int current, int inc)
    : name(std::move(name)), min(min), max(max), current(current), inc(inc) {}

void TimerObject::build() {
    EventBroadcaster::addEventListener(TimerObjectEvent::PAUSE, this, &TimerObject::onPause);
    EventBroadcaster::addEventListener(TimerObjectEvent::RESUME, this, &TimerObject::onResume);
    begin = Steps::now();
    tick();
}

void TimerObject::destroy() {
    EventBroadcaster::removeEventListener(TimerObjectEvent::PAUSE, this, &TimerObject::onPause);
    EventBroadcaster::removeEventListener(TimerObjectEvent::RESUME, this, &TimerObject::onResume);
    next.cancel();
    end();
}

void TimerObject::reset() {
    next.cancel();
    current = max - 1;
    begin = Steps::now();
    tick();
}

void TimerObject::tick() {
    // With `min` 0 and `current` 2 the ticks show 2, 1 and 0. COMPLETE follows the 0 at once, two
    // seconds after the start.
    EventBroadcaster::broadcastEvent(TimerObjectEvent(TimerObjectEvent::TICK, refTo(this)));
    // A listener may have destroyed this countdown during the tick.
    if (hasEnded()) return;
    current += inc;
    if (current < min) return EventBroadcaster::broadcastEvent(TimerObjectEvent(TimerObjectEvent::COMPLETE, refTo(this)));
    // While paused no call is planned; onResume does that.
    if (!isPaused) wait(begin + SECOND - Steps::now());
}

void TimerObject::wait(double milliseconds) {
    // The next second begins where this one ends, not at the frame that notices it: so long countdowns don't run late.
    next = timeout(milliseconds, {this, [this] {
                                      begin += SECOND;
                                      tick();
                                  }});
}

void TimerObject::onPause(const TimerObjectEvent& event) {
    if (!event.object || event.object->name != name || isPaused) return;
    isPaused = true;
    left = begin + SECOND - Steps::now();
    next.cancel();
}

void TimerObject::onResume(const TimerObjectEvent& event) {
    if (!event.object || event.object->name != name || !isPaused) return;
    isPaused = false;
    // Set back so that the second ends `left` from now: with 300 left, it began 700 ago.
    begin = Steps::now() + left - SECOND;
    // Below `min` the end has been told already, and nothing more is to come.
    if (current >= min) wait(left);
}

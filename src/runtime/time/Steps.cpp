#include "runtime/time/Steps.h"

#include <atomic>
#include <chrono>
#include <cmath>
#include <mutex>

#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"

namespace {

std::mutex postedLock;
std::vector<std::function<void()>> posted;
std::atomic<bool> hasPosted = false;  // most steps have nothing, and need no lock

std::vector<std::function<void()>> takePosted() {
    if (!hasPosted) return {};
    const std::scoped_lock lock(postedLock);
    hasPosted = false;
    return std::exchange(posted, {});
}

}

void Steps::post(std::function<void()> call) {
    const std::scoped_lock lock(postedLock);
    posted.push_back(std::move(call));
    hasPosted = true;
}

Date Steps::date() {
    if (dateAtStart < 0)
        setDate(
            {double(std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count())});
    return {std::floor(dateAtStart + now())};
}

void Steps::setDate(Date date) { dateAtStart = date.milliseconds - now(); }

void Steps::jumpDate(double milliseconds) {
    setDate({date().milliseconds + milliseconds});
    post([] { onDateJump.call(); });
}

void Steps::advance(double seconds) {
    for (int64_t left = std::llround(seconds * 1e6); left > 0; left -= STEP) step(STEP);
}

void Steps::frame(int64_t microseconds) {
    // A frame that was about on time is exactly one step, so that nothing judders. After a hitch the game goes on where it was rather
    // than skip; only real time, which others measure too, is never shortened.
    const int64_t most = inBackground ? 36000 : 2;
    realTime += microseconds;
    unspent += microseconds;
    const int64_t steps = std::clamp<int64_t>((unspent + STEP / 2) / STEP, 0, most);
    unspent = steps == most ? 0 : unspent - steps * STEP;
    for (int64_t i = 0; i < steps; i++) step(std::exchange(realTime, 0));
}

void Steps::step(int64_t microseconds) {
    runTime += microseconds;
    if (!paused) tweenTime += STEP;

    if (deliverTouches) guarded(deliverTouches);
    for (const auto& call : takePosted()) guarded(call);
    if (!paused) Tween::moveAll();
    Calls::runDue();
    guarded([] { onFrame.call(); });
    if (!displayStopped) guarded([] { onDisplay.call(double(STEP) / 1e6); });
    guarded([] { onSave.call(); });
}

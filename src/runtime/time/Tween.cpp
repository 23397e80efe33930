/*
 * Moves properties of objects along curves over tween time. tween() adds an entry to one list and
 * the chained calls set it up; moveAll() then goes through that list and takes each entry through
 * start(), move() and stop(). An entry without an object is over. It stays in the list until
 * moveAll() has finished its loop, so that the indexes hold while callbacks start and stop tweens.
 */
#include "runtime/time/Tween.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "runtime/time/Steps.h"

namespace {

std::vector<std::unique_ptr<Tween>> tweens;
bool hasStopped = false;  // one of them, since the list was last tidied

double blend(Prop prop, double from, double to, double progress) {
    if (prop != Prop::color) return from + (to - from) * progress;
    int colour = 0;
    for (const int shift : {16, 8, 0}) {
        const double a = (int(from) >> shift) & 255, b = (int(to) >> shift) & 255;
        // Halfway from 0xFF0000 to 0x0000FF, red and blue are both 127.5 and round to 128, which
        // gives 0x800080. The clamp is for curves that go beyond 1: a channel above 255 would
        // spill into its neighbour.
        colour |= int(std::lround(std::clamp(a + (b - a) * progress, 0.0, 255.0))) << shift;
    }
    return colour;
}

}

namespace Ease {

double linear(double p) { return p; }
double quadOut(double p) { return p * (2 - p); }
double quintIn(double p) { return p * p * p * p * p; }
double quintOut(double p) { return 1 - quintIn(1 - p); }
double quintInOut(double p) { return p < 0.5 ? quintIn(2 * p) / 2 : 1 - quintIn(2 - 2 * p) / 2; }

double bounceOut(double p) {
    // Four arcs: each begins where the one before touched the ground.
    for (const auto [end, middle, height] : {std::array{1.0, 0.0, 0.0}, {2.0, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {2.75, 2.625, 0.984375}}) {
        if (p <= end / 2.75) return 7.5625 * (p - middle / 2.75) * (p - middle / 2.75) + height;
    }
    return 1;
}

// Ends a little short of 1, at 1 - 1/1024; move() sets the exact end value itself.
double elasticOut(double p) { return 1 - std::exp2(-10 * p) * std::cos(2 * std::numbers::pi * p); }
double elasticIn(double p) { return 1 - elasticOut(1 - p); }
double springOut(double p) { return 1 + std::exp2(-10 * p) * std::sin((p - 0.075) * 2 * std::numbers::pi / 0.3); }

}

Tween::Tween(Ref<Tweenable> target, double seconds)
    : object(std::move(target)), begin(Steps::time(false)), length(std::llround(std::max(seconds, 0.0) * 1e6)) {}

Tween& tween(const Ref<Tweenable>& object, double seconds) {
    // Counts the entries that still hold this object. stop() takes one off, so isTweening() needs
    // no search.
    object->tweens++;
    return *tweens.emplace_back(std::make_unique<Tween>(object, seconds));
}

Tween& Tween::delay(double seconds) {
    begin += std::llround(seconds * 1e6);
    return *this;
}

Tween& Tween::when(std::function<bool()> given) {
    isReady = std::move(given);
    return *this;
}

Tween& Tween::to(Prop prop, double value) {
    changes.push_back({prop, 0, value});
    return *this;
}

Tween& Tween::ease(double (*given)(double)) {
    curve = given;
    return *this;
}

Tween& Tween::each(Callback callback) {
    onStep = std::move(callback);
    return *this;
}

Tween& Tween::then(Callback callback) {
    onEnd = std::move(callback);
    return *this;
}

Tween& Tween::repeat(int more) {
    rounds = more;
    return *this;
}

Tween& Tween::yoyo() {
    swings = true;
    return *this;
}

// The tween that starts last wins: it takes its properties away from those already started on the
// same object, which still run their callbacks, and sets out from the value reached. If x is at 40
// on its way to 100, `from` becomes 40.
void Tween::start() {
    started = true;
    if (object->tweens > 1) {
        for (const auto& other : tweens) {
            if (other.get() == this || other->object != object || !other->started) continue;
            std::erase_if(other->changes, [&](const Change& theirs) {
                return std::any_of(changes.begin(), changes.end(), [&](const Change& ours) { return ours.prop == theirs.prop; });
            });
        }
    }
    for (auto& change : changes) change.from = object->get(change.prop);
}

bool Tween::move() {
    const int64_t passed = Steps::time(false) - begin;
    if (!started) start();

    const bool finished = passed >= length;
    const double progress = finished ? 1 : double(passed) / double(length);
    const double moved = curve(backwards ? 1 - progress : progress);
    const bool atEnd = finished && !backwards, atStart = finished && backwards;
    // The size is read anew each time: if set() leads to stop(), `changes` is empty and the loop
    // ends before the lost object is used.
    for (size_t i = 0; i < changes.size(); i++) {
        const auto [prop, from, to] = changes[i];
        object->set(prop, atEnd ? to : atStart ? from : blend(prop, from, to, moved));
    }
    onStep();
    if (!finished || !object) return bool(object);
    if (rounds == 0) return false;
    if (rounds > 0) rounds--;
    if (swings) backwards = !backwards;
    // Counts from the planned end rather than from now, so that rounds don't drift. A length of 0
    // still moves on by one step.
    begin += std::max(length, Steps::STEP);
    return true;
}

void Tween::stop() {
    if (object) object->tweens--;
    object = nullptr;
    changes.clear();
    onStep = {};
    hasStopped = true;
}

void Tween::moveAll() {
    // What is started from here on waits for the next step. A tween that was stopped has lost its object.
    for (size_t i = 0, count = tweens.size(); i < count; i++) {
        auto* const tween = tweens[i].get();
        if (tween->object && tween->object->hasEnded()) tween->stop();
        if (!tween->object || Steps::time(false) < tween->begin) continue;
        if (!tween->started && tween->isReady && !tween->isReady()) {
            // The begin moves along while the tween isn't ready, so that the waiting doesn't use
            // up its length.
            tween->begin = Steps::time(false);
            continue;
        }
        bool goesOn = false;
        Steps::guarded([&] { goesOn = tween->move(); });
        // A tween that was stopped during its own move gets no onEnd.
        if (goesOn || !tween->object) continue;
        const auto callback = std::exchange(tween->onEnd, {});
        tween->stop();
        Steps::guarded(callback);
    }
    if (std::exchange(hasStopped, false)) std::erase_if(tweens, [](const auto& tween) { return !tween->object; });
}

bool isTweening(const Tweenable& object) { return object.tweens > 0; }

void stopTweens(const Tweenable& object) {
    if (!isTweening(object)) return;
    for (const auto& tween : tweens) {
        // The properties stay where they are, and onEnd is not called.
        if (tween->object.get() == &object) tween->stop();
    }
}

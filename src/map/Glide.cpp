#include "map/Glide.h"

#include <algorithm>
#include <cmath>

#include "runtime/time/Steps.h"

namespace {

constexpr double STEP = double(Steps::STEP) / 1e6;
constexpr double MEMORY = 100;                       // milliseconds of the finger's way that count for its speed
constexpr double FRICTION = 2;                       // of the speed, lost in a second: flies half a second's way
constexpr double SPRING = 14;                        // the larger, the sooner it is back
constexpr double REST = 0.01, SLOW = 0.1, FAST = 6;  // screens a second
constexpr double SOFTNESS = 0.55;                    // how far beyond its end it goes with the finger at first

}

double Glide::end(double place) const { return first > last ? first : std::clamp(place, first, last); }

// Beyond the end the way gets shorter and shorter, and never longer than the screen.
double Glide::resist(double place) const {
    const double nearest = end(place), beyond = std::abs(place - nearest);
    return nearest + std::copysign(length * (1 - 1 / (beyond * SOFTNESS / length + 1)), place - nearest) * (beyond > 0);
}

// The other way round.
double Glide::give(double place) const {
    const double nearest = end(place), beyond = std::min(std::abs(place - nearest), length * 0.99);
    return nearest + std::copysign(length / SOFTNESS * (1 / (1 - beyond / length) - 1), place - nearest) * (beyond > 0);
}

void Glide::moveTo(double place) {
    at = end(place);
    speed = 0;
}

void Glide::hold(double finger) {
    held = true;
    speed = 0;
    grip = give(at) - finger;
    moments = {{Steps::now(), finger}};
}

void Glide::follow(double finger) {
    at = resist(grip + finger);
    moments.push_back({Steps::now(), finger});
    while (moments.size() > 2 && moments.front().time < Steps::now() - MEMORY) moments.pop_front();
}

void Glide::release() {
    held = false;
    const double time = moments.back().time - moments.front().time;
    const bool hasStopped = Steps::now() - moments.back().time > MEMORY / 2;
    if (time > 0 && !hasStopped)
        speed = std::clamp((moments.back().finger - moments.front().finger) / time * 1000, -FAST * length, FAST * length);
    if (std::abs(speed) < SLOW * length) speed = 0;
}

bool Glide::isFlying() const { return std::abs(speed) >= SLOW * length; }

void Glide::step() {
    if (held) return;
    const double away = at - end(at);
    if (away != 0) {
        // As quickly as it goes without swinging.
        const double push = speed + SPRING * away, rest = std::exp(-SPRING * STEP);
        const double left = (away + push * STEP) * rest;
        speed = (speed - SPRING * push * STEP) * rest;
        if (std::abs(left) < 0.5 || left * away < 0) return moveTo(at);
        at += left - away;
        return;
    }
    at += speed * STEP;
    speed *= std::exp(-FRICTION * STEP);
    if (std::abs(speed) < REST * length) speed = 0;
}

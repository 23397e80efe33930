#pragma once
#include <cmath>
#include <numbers>

#include "runtime/time/Moment.h"

// The curves by which the board's pictures move. All follow from the time alone.
namespace Motion {

constexpr double ROUND = 2 * std::numbers::pi;

inline double seconds() { return double(Steps::time(false)) / 1e6; }

// Between -1 and 1 for ever, once in `period` seconds; `later` is a share of that.
inline double wave(double period, double later = 0) { return std::sin(ROUND * (seconds() / period - later)); }

// From 1 at that moment to 0 after so many seconds; 0 before it.
inline double fade(const Moment& moment, double seconds) { return moment.isWithin(seconds) ? 1 - moment.age() / seconds : 0; }

// Up to 1 and back to 0.
inline double arc(const Moment& moment, double seconds) {
    return moment.isWithin(seconds) ? std::sin(ROUND / 2 * fade(moment, seconds)) : 0;
}

// Something is struck: from 0 to 1 within a few frames, then back, and beyond 0 on the way.
inline double spring(const Moment& moment, double seconds, double swings = 1.5) {
    const double left = fade(moment, seconds), done = 1 - left;
    return left == 0 ? 0 : 1.9 * std::exp2(-4 * done) * left * std::sin(ROUND * swings * done);
}

// So far from one colour to another.
inline uint32_t mix(uint32_t from, uint32_t to, double share) {
    uint32_t mixed = 0;
    for (const int shift : {16, 8, 0}) mixed |= uint32_t(std::lerp(double(from >> shift & 255), double(to >> shift & 255), share)) << shift;
    return mixed;
}

}

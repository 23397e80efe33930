#pragma once
#include <algorithm>
#include <cstdint>

#include "runtime/time/Steps.h"

// When something happened. Pictures that move by themselves follow from how long ago that was: nobody has to push them.
class Moment {
public:
    static Moment now(double later = 0) { return Moment(Steps::time(false) + int64_t(later * 1e6)); }
    Moment() = default;  // never

    explicit operator bool() const { return at != NEVER; }
    // Seconds of tween time since then; less than 0 when it is still to come, and very many when it never is.
    double age() const { return at == NEVER ? 1e9 : double(Steps::time(false) - at) / 1e6; }
    // From 0 to 1 within so many seconds.
    double progress(double seconds) const { return std::clamp(age() / seconds, 0.0, 1.0); }
    bool isWithin(double seconds) const { return age() >= 0 && age() < seconds; }

private:
    static constexpr int64_t NEVER = INT64_MIN;
    explicit Moment(int64_t at) : at(at) {}

    int64_t at = NEVER;
};

#pragma once
#include "runtime/time/LocalTime.h"

namespace ServerDateUtils {

// A stamp for countdowns, which subtract two of them. It begins again each month, or each year when months count (30 days each).
inline int dateToSeconds(Date date, bool withMonth = false) {
    const auto time = LocalTime::of(date);
    return (withMonth ? time.month * 30 * 86400 : 0) + time.day * 86400 + time.hours * 3600 + time.minutes * 60 + time.seconds;
}

}

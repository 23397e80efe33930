#pragma once
#include "runtime/value/Value.h"

// A moment as the calendar and the clock on the wall show it, where the device is.
struct LocalTime {
    int year = 1970, month = 0, day = 1;  // months count from 0, days from 1
    int hours = 0, minutes = 0, seconds = 0;
    int weekday = 0;  // 0 is Sunday
    int fromUtc = 0;  // minutes that the clock here is ahead of UTC

    static LocalTime of(Date date);
    static LocalTime now();

    // Fields beyond their range run over: the 32nd of a month is in the next one. The last two are not looked at.
    Date date() const;
};

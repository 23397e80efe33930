/*
 * Keeps one signed length in milliseconds, made from two dates or from a count of some unit, and
 * reads it back split into parts or as a total.
 */
#pragma once
#include "runtime/value/Value.h"

// The time between two moments, in whole milliseconds.
class TimeSpan {
public:
    static constexpr int64_t MILLISECONDS_IN_DAY = 86400000, MILLISECONDS_IN_HOUR = 3600000, MILLISECONDS_IN_MINUTE = 60000,
                             MILLISECONDS_IN_SECOND = 1000;

    // Negative when `end` lies before `start`.
    static TimeSpan fromDates(Date start, Date end) { return fromMilliseconds(end.milliseconds - start.milliseconds); }
    static TimeSpan fromMilliseconds(double count) { return TimeSpan(count); }
    static TimeSpan fromSeconds(double count) { return TimeSpan(count * MILLISECONDS_IN_SECOND); }
    static TimeSpan fromMinutes(double count) { return TimeSpan(count * MILLISECONDS_IN_MINUTE); }
    static TimeSpan fromHours(double count) { return TimeSpan(count * MILLISECONDS_IN_HOUR); }
    static TimeSpan fromDays(double count) { return TimeSpan(count * MILLISECONDS_IN_DAY); }

    // The whole days, and what is left below each unit.
    int days() const { return int(length / MILLISECONDS_IN_DAY); }
    // The parts fit together: 90061001 milliseconds are 1 day, 1 hour, 1 minute, 1 second and 1
    // millisecond. Here 90061001 / 3600000 is 25, and 25 % 24 is 1. In a negative span each part
    // is negative or zero.
    int hours() const { return int(length / MILLISECONDS_IN_HOUR % 24); }
    int minutes() const { return int(length / MILLISECONDS_IN_MINUTE % 60); }
    int seconds() const { return int(length / MILLISECONDS_IN_SECOND % 60); }
    int milliseconds() const { return int(length % 1000); }

    // All of it in one unit.
    double totalDays() const { return double(length) / MILLISECONDS_IN_DAY; }
    // Divides as double and keeps the fraction: 90 minutes are 1.5 hours, while hours() gives 1.
    double totalHours() const { return double(length) / MILLISECONDS_IN_HOUR; }
    double totalMinutes() const { return double(length) / MILLISECONDS_IN_MINUTE; }
    double totalSeconds() const { return double(length) / MILLISECONDS_IN_SECOND; }
    double totalMilliseconds() const { return double(length); }

    Date add(Date date) const { return {date.milliseconds + double(length)}; }

private:
    // Cuts the fraction toward zero: 1001.5 becomes 1001, and -1.5 becomes -1.
    explicit TimeSpan(double milliseconds) : length(int64_t(milliseconds)) {}

    int64_t length;
};

/*
 * Converts between dates and local calendar fields through the C library, using the time zone of
 * the device.
 */
#include "runtime/time/LocalTime.h"

#include <cmath>
#include <ctime>

#include "runtime/time/Steps.h"

LocalTime LocalTime::of(Date date) {
    // Rounds down before 1970 too: -500 ms gives -1, where the cast alone would give 0.
    const auto seconds = time_t(std::floor(date.milliseconds / 1000));
    tm fields{};
    localtime_r(&seconds, &fields);
    return {fields.tm_year + 1900, fields.tm_mon, fields.tm_mday, fields.tm_hour,
            fields.tm_min,         fields.tm_sec, fields.tm_wday, int(fields.tm_gmtoff / 60)};
}

LocalTime LocalTime::now() { return of(Steps::date()); }

Date LocalTime::date() const {
    tm fields{};
    fields.tm_year = year - 1900;
    fields.tm_mon = month;
    fields.tm_mday = day;
    fields.tm_hour = hours;
    fields.tm_min = minutes;
    fields.tm_sec = seconds;
    // Lets mktime() find out whether daylight saving time applies.
    fields.tm_isdst = -1;
    return {double(mktime(&fields)) * 1000};
}

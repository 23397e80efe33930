/*
 * Reads and writes dates as text and estimates the days between two of them, by the local
 * calendar.
 */
#include "engine/util/DateUtil.h"

#include <cstdio>

#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"

namespace engine {

int DateUtil::getDaysToDate(std::optional<Date> newer, std::optional<Date> older) {
    const auto count = [](std::optional<Date> date) {
        if (!date) return 0;
        const auto time = LocalTime::of(*date);
        // Good for a rough distance only: from 28 February to 1 March it gives 4.
        return time.year * 365 + time.month * 31 + time.day;
    };
    return count(newer) - count(older);
}

Date DateUtil::isoDateToDate(std::optional<std::string_view> text) {
    if (!text) return Steps::date();
    // Parts that the text lacks keep these values: "2017" gives 1 January 2017.
    int year = 1970, month = 1, day = 1;
    std::sscanf(std::string(*text).c_str(), "%5d-%3d-%3d", &year, &month, &day);
    // The text counts months from 1, LocalTime from 0.
    return LocalTime{year, month - 1, day}.date();
}

std::string DateUtil::dateToString(Date date) {
    const auto time = LocalTime::of(date);
    // The sign is written apart from the digits: -180 minutes become "-" and "0300".
    const int ahead = std::abs(time.fromUtc);
    char text[64];
    std::snprintf(text, sizeof text, "%d/%d/%d - %02d:%02d:%02d GMT%c%02d%02d", time.day, time.month + 1, time.year, time.hours,
                  time.minutes, time.seconds, time.fromUtc < 0 ? '-' : '+', ahead / 60, ahead % 60);
    return text;
}

}

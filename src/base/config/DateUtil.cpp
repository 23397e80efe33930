/*
 * Compares the device's date with fixed seasons, and counts down to fixed days of February.
 */
#include "base/config/DateUtil.h"

#include "engine/util/ServerDateUtils.h"
#include "runtime/time/Steps.h"

namespace {

// LocalTime counts months from 0.
constexpr int JANUARY = 0, FEBRUARY = 1, OCTOBER = 9, NOVEMBER = 10, DECEMBER = 11;

// Whether today lies in these days of a month; in any year, unless one is given.
bool isBetween(int first, int last, int month, int year = 0) {
    const auto today = LocalTime::now();
    // The first and the last day both count, so 31 to 31 is one day.
    return today.month == month && today.day >= first && today.day <= last && (year == 0 || today.year == year);
}

int secondsUntil(int day, int month) {
    return ServerDateUtils::dateToSeconds(LocalTime{2017, month, day}.date(), true) - ServerDateUtils::dateToSeconds(Steps::date(), true);
}

}

bool DateUtil::isHalloween() { return isBetween(31, 31, OCTOBER); }
bool DateUtil::isBlackFriday() { return isBetween(25, 25, NOVEMBER, 2016); }
bool DateUtil::isCyberMonday() { return isBetween(28, 28, NOVEMBER, 2016); }
// isBetween() knows one month only, so the season is split at New Year, each part with its own
// year.
bool DateUtil::isChristmasPeriod() { return isBetween(6, 31, DECEMBER, 2016) || isBetween(1, 6, JANUARY, 2017); }
bool DateUtil::isValentinesPeriod() { return isBetween(9, 17, FEBRUARY); }

// The 18th is the day after isValentinesPeriod() ends.
int DateUtil::getRemainingTimeToValentines() { return secondsUntil(18, FEBRUARY); }
int DateUtil::getRemainingTimeToValentinesEvent() { return secondsUntil(28, FEBRUARY); }

#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "runtime/value/Value.h"

namespace engine::DateUtil {

// About so many days: every month counts 31 and every year 365, and no date at all is day 0.
int getDaysToDate(std::optional<Date> newer, std::optional<Date> older);

// "2017-05-04 10:20:00" is midnight of that day here; no text is now.
Date isoDateToDate(std::optional<std::string_view> text);

// "4/5/2017 - 14:05:09 GMT-0300"
std::string dateToString(Date date);

}

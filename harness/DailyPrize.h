#pragma once
#include "engine/storage/States.h"

// A prize that was taken then leaves none to be offered.
constexpr Date FAR_FUTURE{7'258'118'400'000};

// For scenes that are about something else: the guest of the open store is offered no daily prize, whatever the date.
inline void skipDailyPrizes() {
    States::setData(States::USER_DATA_DAILY, Value::Object{{"days", 1}, {"received", true}});
    States::setData(States::USER_DATA_DAILY_DATE, FAR_FUTURE.milliseconds);
}

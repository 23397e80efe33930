#pragma once
#include "engine/storage/States.h"

// For scenes that are about something else: the guest of the open store has no ladder of daily prizes, whatever the date.
inline void skipDailyPrizes() { States::setData(States::USER_DATA_DAILY, false); }

#pragma once
#include "engine/event/Event.h"

struct PowerEvent : Event {
    static constexpr std::string_view ON_POWER_SELECTED = "onPowerSelected";
    static constexpr std::string_view ON_POWER_UNSELECTED = "onPowerUnselected";  // one that was aimed: it is used, or another is chosen
    static constexpr std::string_view ON_SELECT_POWER_PERFORMED = "onSelectPowerPerformed";  // shuffled tiles have landed
    static constexpr std::string_view ON_POWER_NOLONGER_FREE = "onPowerNoLongerFree";

    PowerEvent(std::string_view type, std::string_view powerName) : Event(type), powerName(powerName) {}

    std::string powerName;
};

#pragma once
#include <string>

#include "engine/event/Event.h"

struct PowerPromotionEvent : Event {
    static constexpr std::string_view PROMOTION_POWER_SELECTED = "onPromotionPowerSelected";  // the player wants the offer
    static constexpr int AMOUNT = 3;                                                          // of the item, for the price

    PowerPromotionEvent(std::string_view type, std::string_view powerName = "", int cost = 0)
        : Event(type), powerName(powerName), cost(cost) {}

    std::string powerName;  // or a booster's
    int cost;               // gold bars
};

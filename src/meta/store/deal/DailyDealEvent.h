#pragma once
#include <string>

#include "engine/event/Event.h"

struct DailyDealEvent : Event {
    static constexpr std::string_view PURCHASE = "onDailyDealPurchase";  // the player wants the deal

    DailyDealEvent(std::string_view type, int cost, std::string_view dealType) : Event(type), cost(cost), dealType(dealType) {}

    int cost;
    std::string dealType;  // of DailyDealData
};

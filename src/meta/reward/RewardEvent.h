#pragma once
#include "engine/event/Event.h"
#include "meta/reward/RewardType.h"

// The player gets something: whoever hears of it shows what, and hands it over.
struct RewardEvent : Event {
    static constexpr std::string_view CREATE = "onRewardCreate";

    RewardEvent(std::string_view type, int rewardType, int amount) : Event(type), rewardType(rewardType), amount(amount) {}

    int rewardType;  // of RewardType
    int amount;
};

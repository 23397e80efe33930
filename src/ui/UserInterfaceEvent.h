#pragma once
#include "engine/event/Event.h"

// The counters of the top bar.
namespace UserInterfaceType {
constexpr std::string_view GOLD = "gold";
constexpr std::string_view HEART = "heart";
}

// Gold or lives have come or gone, by `value`: the top bar counts up or down.
struct UserInterfaceEvent : Event {
    static constexpr std::string_view UPDATE_VALUE = "update_value";

    UserInterfaceEvent(std::string_view type, std::string_view valueType, int value) : Event(type), valueType(valueType), value(value) {}

    std::string_view valueType;  // of UserInterfaceType
    int value;
};

#pragma once
#include "engine/event/Event.h"

namespace UserInterfaceType {
constexpr std::string_view GOLD = "gold";
constexpr std::string_view HEART = "heart";
constexpr std::string_view USER = "user", MEDIA = "media";  // kinds of labels
}

// Gold or lives that the top bar shall show coming or going.
struct UserInterfaceEvent : Event {
    static constexpr std::string_view UPDATE_VALUE = "update_value";

    UserInterfaceEvent(std::string_view type, std::string_view valueType, int value) : Event(type), valueType(valueType), value(value) {}

    std::string_view valueType;  // of UserInterfaceType
    int value;                   // the change
};

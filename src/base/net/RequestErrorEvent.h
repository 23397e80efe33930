#pragma once
#include "engine/event/Event.h"

// The server refused a basic request.
struct RequestErrorEvent : Event {
    static constexpr std::string_view ERROR_TYPE_0 = "error_type_0";

    RequestErrorEvent(std::string_view type, std::string message) : Event(type), message(std::move(message)) {}
    std::string message;
};

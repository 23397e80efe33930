#pragma once
#include "engine/event/Event.h"
#include "runtime/value/Value.h"

// A download failed, and there is no network. Nobody shows a window for it.
struct ConnectionErrorEvent : Event {
    static constexpr std::string_view SHOW = "onConnectionErrorShow";

    explicit ConnectionErrorEvent(std::string_view type, Value params = {}) : Event(type), params(std::move(params)) {}

    Value params;
};

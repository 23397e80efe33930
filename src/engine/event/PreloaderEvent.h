#pragma once
#include "engine/event/Event.h"
#include "runtime/value/Value.h"

// There is something to see again: every loading screen closes.
struct PreloaderEvent : Event {
    static constexpr std::string_view DESTROY = "onPreloaderDestroy";

    explicit PreloaderEvent(std::string_view type, Value params = {}) : Event(type), params(std::move(params)) {}

    Value params;
};

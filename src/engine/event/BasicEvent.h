#pragma once
#include "engine/event/Event.h"
#include "runtime/value/Value.h"

// The engine's own events.
struct BasicEvent : Event {
    explicit BasicEvent(std::string_view type, Ref<Owner> target = nullptr, Value param = {}, int context = -1)
        : Event(type), target(std::move(target)), param(std::move(param)), context(context) {}

    mutable Ref<Owner> target;  // an empty one is filled in by the bus
    Value param;
    int context;  // EventBroadcaster::CONTEXT_ALL; nobody tells contexts apart
};

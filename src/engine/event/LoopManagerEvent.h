/*
 * Adds to Event only the names of two types, start and stop.
 */
#pragma once
#include "engine/event/Event.h"

struct LoopManagerEvent : Event {
    static constexpr std::string_view START = "onLoopManagerStart";
    static constexpr std::string_view STOP = "onLoopManagerStop";

    using Event::Event;
};

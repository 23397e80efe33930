#pragma once
#include "engine/event/Event.h"

struct VersusEvent : Event {
    static constexpr std::string_view SUCCESS = "onVersusSuccess";  // takes the button of friend challenges off the map

    using Event::Event;
};

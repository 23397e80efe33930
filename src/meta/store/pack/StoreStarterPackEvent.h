#pragma once
#include "engine/event/Event.h"

struct StoreStarterPackEvent : Event {
    static constexpr std::string_view SUCCESS = "onStarterPackSuccess";  // a pack has been paid for and granted

    using Event::Event;
};

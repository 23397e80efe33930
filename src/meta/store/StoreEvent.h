#pragma once
#include "engine/event/Event.h"

struct StoreEvent : Event {
    static constexpr std::string_view CLOSE = "onStoreClose";  // with no purchase under way: whoever waits for gold can stop

    using Event::Event;
};

#pragma once
#include "engine/event/Event.h"

// Somebody begins to wait for the network, or has done so.
struct DataLoaderEvent : Event {
    static constexpr std::string_view SHOW_DATA_LOADER = "onShowDataLoader";
    static constexpr std::string_view DESTROY_DATA_LOADER = "onDestroyDataLoader";

    using Event::Event;
};

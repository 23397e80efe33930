#pragma once
#include "engine/event/Event.h"

// Shows the loading indicator, and removes it: each SHOW needs a DESTROY of its own.
struct DataLoaderEvent : Event {
    static constexpr std::string_view SHOW_DATA_LOADER = "onShowDataLoader";
    static constexpr std::string_view DESTROY_DATA_LOADER = "onDestroyDataLoader";

    using Event::Event;
};

#pragma once
#include "engine/event/Event.h"

// Shows the loading indicator, or takes it away.
struct DataLoaderEvent : Event {
    static constexpr std::string_view SHOW_DATA_LOADER = "onShowDataLoader";
    static constexpr std::string_view DESTROY_DATA_LOADER = "onDestroyDataLoader";

    using Event::Event;
};

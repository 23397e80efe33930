#pragma once
#include "engine/event/Event.h"

// The phone's back key was pressed.
struct MobileButtonEvent : Event {
    static constexpr std::string_view BACK = "onBackButtonPressed";

    using Event::Event;
};

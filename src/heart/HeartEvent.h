#pragma once
#include "engine/event/Event.h"

struct HeartEvent : Event {
    static constexpr std::string_view REQUEST_HEART_BUY_SCREEN = "onHeartRequestBuyScreen";  // somebody can't play without a life

    using Event::Event;
};

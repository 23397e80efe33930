#pragma once
#include "engine/event/Event.h"

struct GameEvent : Event {
    static constexpr std::string_view GAME_START = "onGameStart";
    static constexpr std::string_view GAME_OVER = "onGameOver";  // won, lost or left

    using Event::Event;
};

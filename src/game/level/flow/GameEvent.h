#pragma once
#include "engine/event/Event.h"
#include "runtime/value/Value.h"

struct GameEvent : Event {
    static constexpr std::string_view GAME_START = "onGameStart";
    static constexpr std::string_view GAME_OVER = "onGameOver";  // won, lost or left

    explicit GameEvent(std::string_view type, Value params = {}) : Event(type), params(std::move(params)) {}

    Value params;  // of a loss: {discount_heart}, true when the player has left the level
};

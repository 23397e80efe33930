#pragma once
#include <optional>

#include "engine/event/Event.h"
#include "game/level/rules/Cell.h"

struct PieceEvent : Event {
    static constexpr std::string_view ON_MUTATE_PIECES = "onMutatePieces";  // after a move, a shuffle and the hammer
    static constexpr std::string_view ON_PIECE_OBSTACLE_DESTROYED = "onPieceObstacleDestroyed";

    explicit PieceEvent(std::string_view type, std::optional<Cell> gridRed = {}) : Event(type), gridRed(gridRed) {}

    std::optional<Cell> gridRed;  // none after a move: then bombs tick
};

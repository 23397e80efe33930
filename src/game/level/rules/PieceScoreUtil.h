#pragma once
#include "game/level/rules/PieceView.h"

// What things are worth.
struct PieceScoreUtil {
    static constexpr int PIECE = 250;
    static constexpr int BOMB = 1000;
    static constexpr int BOX = 500;  // each layer

    // Of the chosen word, as it is announced: its tiles, the boxes beside it and what its blasts will reach.
    static int getPoints(const std::vector<Ref<PieceView>>& selected, const LevelInstancePieces& pieces);
};

#pragma once
#include "game/level/rules/PieceView.h"

// Coloured tiles: which words leave one, and what they blast. What is open yet depends on the player's highest level.
struct PiecesSpecial {
    static constexpr int MIN_LEVEL_S_1 = 2;     // blue: the four neighbours
    static constexpr int MIN_LEVEL_S_2 = 4;     // green: all eight
    static constexpr int MIN_LEVEL_S_3 = 721;   // pink: whole lines
    static constexpr int MIN_LEVEL_S_4 = 9999;  // every colour: row and column

    // The colour that a word leaves on its last cell.
    static PieceModel::Color getFrame(int wordLength);
    // The line through a word's last two cells, and all along which the pink tile that it leaves will blast.
    static BlastLine getBlueSpecialDirection(Cell last, Cell before);
    static std::vector<BlastLine> getDirections(int wordLength, Cell last, Cell before);
    static BlastLine getRandomBlueSpecialDirection();

    // The cells around a tile that a blast of this colour reaches, in the order in which it strikes; also some beyond the board.
    static std::vector<Cell> getBlastArea(const PieceView& piece, PieceModel::Color color);

    // Sets off the coloured tiles among those chosen, which are spared themselves. Whether there were any.
    static bool checkSpecial(const std::vector<Ref<PieceView>>& selected, LevelInstancePieces& pieces);
    // Cracks the boxes beside an accepted word.
    static void checkBoxes(const std::vector<Ref<PieceView>>& selected, LevelInstancePieces& pieces);
};

/*
 * Keeps the figures of one endless run: reads them from a record, carries them on after a win and
 * sets them back after a loss.
 */
#include "meta/mode/endless/VirividChallengeModel.h"

#include <algorithm>

#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceView.h"

namespace {

// Figures come from outside: none may be so large that a board can't be made of it.
int readCount(const Value& value, int least = 0) { return std::clamp(value.toInt(), least, 9999); }

// The count is taken from the live board. Without one it is 0, and the next level gets no tiles
// from the last.
int countTiles(PieceModel::Color color) {
    const auto& board = LevelController::getInstance().view;
    if (!board) return 0;
    return int(std::ranges::count_if(board->levelPieces->vPieces(), [&](auto& piece) { return piece->color == color; }));
}

}

void VirividChallengeModel::deserialize(const Value& record) {
    goalType = record["goal_type"].toText();
    // Levels count from 1: a stored 0 becomes 1, and 20000 becomes 9999.
    currentLevel = readCount(record["current_level"], 1);
    maxLevel = readCount(record["max_level"], 1);
    points = std::clamp(record["points"].toInt(), 0, 999'999'999);
    plays = readCount(record["plays"]);
    bluePieces = readCount(record["blue_pieces"]);
    greenPieces = readCount(record["green_pieces"]);
}

void VirividChallengeModel::winLevel(int levelPoints, int movesLeft) {
    currentLevel++;
    // Compared after the step up, so the best is the level reached, not the one won: winning level
    // 4 for the first time makes both 5.
    maxLevel = std::max(maxLevel, currentLevel);
    plays = movesLeft;
    points += levelPoints;
    bluePieces = countTiles(PieceModel::Color::blue);
    greenPieces = countTiles(PieceModel::Color::green);
}

// Points, level and tiles aren't named and so fall back to their defaults.
void VirividChallengeModel::reset() { *this = {.goalType = goalType, .maxLevel = maxLevel, .plays = 0}; }

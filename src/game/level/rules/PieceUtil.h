#pragma once
#include <optional>

#include "game/level/rules/LevelInstancePieces.h"

// Questions about a board and its tiles. Columns and rows count from 0 at the top left.
namespace PieceUtil {

// A cell where a tile could stand, and none does.
bool isFree(const LevelInstancePieces& pieces, Cell grid);

// More than one only while they pass each other.
int getPieceAmountByGrid(const LevelInstancePieces& pieces, Cell grid);
// Live moss lies on the ground there, and none over the tile.
bool hasMoss(LevelModel& level, Cell grid);

// How many tiles a column can hold, and the row in which new ones appear; -1 when none do.
int getValidPieces(const LevelModel& level, int column);
int getInitialRow(const LevelModel& level, int column);

int getPiecesInCol(const LevelInstancePieces& pieces, int column);
// How many new tiles fit into the column from above, as it is now.
int getFreeToDropPiecesInCol(const LevelInstancePieces& pieces, int column);

// The first cell of the board below, when it is free.
std::optional<Cell> hasFreeSpaceBellowSomewhere(const LevelInstancePieces& pieces, Cell grid);
// A box or a rock stands on the first cell of the board above.
bool hasBoxOverSpace(const LevelInstancePieces& pieces, Cell grid);
// Nothing can fall in from above: over free cells stands a box, a rock, or a tile under moss.
bool isPositionUnderBox(const LevelInstancePieces& pieces, Cell grid);

// Hats that are not just leaving; those on their way down; whether the level wants more than there are.
int hasHatPieces(const LevelInstancePieces& pieces);
int getHatsFalling(const LevelInstancePieces& pieces);
bool hasLessHoleMatchPiecesThanGoal(const LevelInstancePieces& pieces);
// A hat that falls down the column can leave the board.
bool hasHatSlotOnCol(const LevelModel& level, int column);
bool isAtHolePosition(const LevelModel& level, Cell grid);

// The portal out of which the column gets its tiles, instead of new ones; 0 when there is none.
char hasTeleportOnCol(const LevelModel& level, int column);
// A tile at rest that can go into the portal.
PieceView* findPieceOverTeleportExit(const LevelInstancePieces& pieces, char portal);

}

/*
 * Answers questions about columns, holes, portals and hats by scanning the level's cells and the
 * tiles on them. Nothing here changes the board, so the answers hold only until a tile moves.
 * Several methods look up or down a column and differ in what they pass over and what stops them.
 */
#include "game/level/rules/PieceUtil.h"

#include "base/config/LevelGoalType.h"
#include "game/level/rules/PieceView.h"

bool PieceUtil::isFree(const LevelInstancePieces& pieces, Cell grid) { return !pieces.at(grid) && pieces.level->getCell(grid).isBoard(); }

int PieceUtil::getPieceAmountByGrid(const LevelInstancePieces& pieces, Cell grid) {
    if (!pieces.level->getCell(grid).isBoard()) return 0;
    // Goes through the list of tiles, because a lookup by cell gives one tile at most.
    return int(std::ranges::count(pieces.vPieces(), grid, &PieceView::grid));
}

bool PieceUtil::hasMoss(LevelModel& level, Cell grid) {
    const auto* const obstacle = level.getFirstStationaryObstacleByGrid(grid);
    // Moss over a tile is found before moss on the ground, so the type has to be checked.
    return obstacle && obstacle->type == LevelGoalType::MOSS;
}

int PieceUtil::getValidPieces(const LevelModel& level, int column) {
    int count = 0;
    for (int y = 0; y < level.row; y++) count += level.getCell({column, y}).isBoard();
    return count;
}

int PieceUtil::getInitialRow(const LevelModel& level, int column) {
    for (int y = 0; y < level.row; y++) {
        const auto& code = level.getCell({column, y}).code;
        if (code != "x" && code != "^") return y;
    }
    return -1;
}

int PieceUtil::getPiecesInCol(const LevelInstancePieces& pieces, int column) {
    return int(std::count_if(pieces.vPieces().begin(), pieces.vPieces().end(), [&](auto& piece) { return piece->grid().x == column; }));
}

int PieceUtil::getFreeToDropPiecesInCol(const LevelInstancePieces& pieces, int column) {
    for (int y = 0; y < pieces.row; y++) {
        const Cell grid{column, y};
        if (isFree(pieces, grid)) continue;
        // With rows 0 and 1 free, a gap in row 2 and a free cell in row 3, the answer is 3: two
        // tiles and one that falls through. Just one is counted beyond the gap, however much room
        // there is below.
        const bool fallsThrough = pieces.level->getCell(grid).ground == LevelCell::Ground::gap && hasFreeSpaceBellowSomewhere(pieces, grid);
        return fallsThrough ? y + 1 : y;
    }
    return pieces.row;
}

std::optional<Cell> PieceUtil::hasFreeSpaceBellowSomewhere(const LevelInstancePieces& pieces, Cell grid) {
    for (grid.y++; grid.y < pieces.row; grid.y++) {
        if (!pieces.level->getCell(grid).isBoard()) continue;
        // A taken cell ends the search, even if there are free ones further down.
        if (pieces.at(grid)) return {};
        return grid;
    }
    return {};
}

bool PieceUtil::hasBoxOverSpace(const LevelInstancePieces& pieces, Cell grid) {
    for (grid.y--; grid.y >= 0; grid.y--) {
        // Cells off the board are passed over, and the first board cell decides: if it is free,
        // the answer is no. isPositionUnderBox does the reverse, passing free board cells and
        // stopping at the first one off the board.
        if (!pieces.level->getCell(grid).isBoard()) continue;
        const auto* const piece = pieces.at(grid);
        return piece && (piece->isBox() || piece->isRock());
    }
    return false;
}

bool PieceUtil::isPositionUnderBox(const LevelInstancePieces& pieces, Cell grid) {
    for (grid.y--; grid.y >= 0; grid.y--) {
        if (!pieces.level->getCell(grid).isBoard()) return false;
        const auto* const piece = pieces.at(grid);
        // The first tile above decides. One that can fall gives false, since it may still come
        // down.
        if (piece) return piece->isBox() || piece->isRock() || piece->isUnderMoss();
    }
    return false;
}

int PieceUtil::hasHatPieces(const LevelInstancePieces& pieces) {
    return int(
        std::count_if(pieces.vPieces().begin(), pieces.vPieces().end(), [](auto& piece) { return piece->isHat() && !piece->goDownHole; }));
}

int PieceUtil::getHatsFalling(const LevelInstancePieces& pieces) {
    return int(std::count_if(pieces.vPieces().begin(), pieces.vPieces().end(), [](auto& piece) { return piece->isHolePieceFalling; }));
}

bool PieceUtil::hasLessHoleMatchPiecesThanGoal(const LevelInstancePieces& pieces) {
    const auto* const goal = pieces.level->getGoalByType(LevelGoalType::HOLES);
    // Without a goal for holes there is no limit, so the answer is yes.
    return !goal || hasHatPieces(pieces) < goal->amount;
}

bool PieceUtil::hasHatSlotOnCol(const LevelModel& level, int column) {
    // Row 0 is left out, so an exit there doesn't count.
    for (int y = 1; y < level.row; y++) {
        if (isAtHolePosition(level, {column, y})) return true;
    }
    return false;
}

bool PieceUtil::isAtHolePosition(const LevelModel& level, Cell grid) { return level.getCell(grid).ground == LevelCell::Ground::exit; }

char PieceUtil::hasTeleportOnCol(const LevelModel& level, int column) {
    // Only the top cell is asked; an entrance further down doesn't feed the column.
    const auto& top = level.getCell({column, 0});
    return top.isEntrance ? top.portal : 0;
}

PieceView* PieceUtil::findPieceOverTeleportExit(const LevelInstancePieces& pieces, char portal) {
    for (int x = 0; x < pieces.col; x++) {
        for (int y = 0; y < pieces.row; y++) {
            const auto& cell = pieces.level->getCell({x, y});
            // Both ends of a portal share its letter, so entrances are skipped to find the other
            // end. The search goes column by column from the left, each from the top.
            if (cell.portal != portal || cell.isEntrance) continue;
            auto* const piece = pieces.at({x, y});
            if (piece && !piece->isOnTrajectory && !piece->isUnderMoss()) return piece;
        }
    }
    return nullptr;
}

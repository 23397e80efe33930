/*
 * Works out how far a tile falls by asking nextCell for one step after another until there is
 * none. A sideways step under something that stays put goes before a straight fall, and right goes
 * before left.
 */
#include "game/level/rules/PieceTrajectoryHelper.h"

#include "game/level/rules/PieceUtil.h"

namespace {

// Beside a tile stands one that never falls, so nothing else will fill the cell below that one.
bool isBesideStatic(const LevelInstancePieces& pieces, Cell neighbour) {
    if (!pieces.level->getCell(neighbour).isBoard()) return PieceUtil::hasBoxOverSpace(pieces, neighbour);
    const auto* const piece = pieces.at(neighbour);
    return piece && (piece->isBox() || piece->isUnderMoss());
}

std::optional<Cell> nextCell(const LevelInstancePieces& pieces, Cell from, bool isHat) {
    if (from.y == pieces.row - 1) return {};
    // Hats only fall straight down, over gaps too.
    if (!isHat) {
        const Cell right{from.x + 1, from.y + 1}, left{from.x - 1, from.y + 1};
        const bool canRight = PieceUtil::isFree(pieces, right), canLeft = PieceUtil::isFree(pieces, left);
        if (canRight && isBesideStatic(pieces, {right.x, from.y})) return right;
        if (canLeft && isBesideStatic(pieces, {left.x, from.y})) return left;
        if (canRight && PieceUtil::isPositionUnderBox(pieces, right)) return right;
        if (canLeft && PieceUtil::isPositionUnderBox(pieces, left)) return left;
    }
    const Cell below{from.x, from.y + 1};
    // A tile doesn't stop in a gap: it jumps to the first board cell below, or stays where it is
    // when that one is taken.
    if (pieces.level->getCell(below).ground == LevelCell::Ground::gap) return PieceUtil::hasFreeSpaceBellowSomewhere(pieces, below);
    if (PieceUtil::isFree(pieces, below)) return below;
    return {};
}

}

const std::vector<Cell>& PieceTrajectoryHelper::getPieceTrajectory(PieceView& piece) {
    auto& path = piece.currentTrajectory;
    if (!piece.board) return path;
    const auto& pieces = *piece.board;
    Cell place = piece.grid();
    auto next = nextCell(pieces, place, piece.isHat());
    if (!next || !pieces.level->getCell(place).isBoard()) return path;
    // Takes the tile off its old cell, so that it isn't in its own way while the steps are worked
    // out.
    piece.setGrid(NOWHERE);
    for (; next; next = nextCell(pieces, place, piece.isHat())) {
        // Falling from (2,0) through (2,1) and (2,2) to (3,3) leaves (2,2) and (3,3) in the path.
        place = *next;
        // A straight fall is one stretch.
        if (!path.empty() && path.back().x == place.x && path.back().y < place.y) {
            path.back() = place;
        } else {
            path.push_back(place);
        }
    }
    piece.setGrid(place);
    return path;
}

/*
 * Keeps two records in step: `pieces` holds the tiles in order of arrival, `cells` points to the
 * earliest one on each cell. Both enter() and leave() go by the tile's present grid, so a moving
 * tile must leave before its grid changes and enter afterwards.
 */
#include "game/level/rules/LevelInstancePieces.h"

#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceView.h"

LevelInstancePieces::LevelInstancePieces(Ref<LevelModel> level)
    : level(std::move(level)), col(this->level->col), row(this->level->row), cells(size_t(col * row)) {}

LevelInstancePieces::~LevelInstancePieces() {
    // A tile held elsewhere may outlive the board and must not point to it.
    for (const auto& piece : pieces) piece->board = nullptr;
}

void LevelInstancePieces::add(const Ref<PieceView>& piece) {
    pieces.push_back(piece);
    piece->board = this;
    enter(*piece);
}

void LevelInstancePieces::splice(PieceView& piece) {
    if (piece.board != this) return;
    // It takes the moss over it along. The next tile there is free, so nobody could clear what stayed.
    while (piece.isUnderMoss()) LevelController::getInstance().destroyOverMoss(piece);
    leave(piece);
    piece.board = nullptr;
    // Comes last, as it may drop the last reference to the tile.
    pieces.erase(std::find_if(pieces.begin(), pieces.end(), [&](auto& other) { return other.get() == &piece; }));
}

void LevelInstancePieces::enter(PieceView& piece) {
    if (!isOnBoard(piece.grid())) return;
    auto*& first = cells[size_t(piece.grid().y * col + piece.grid().x)];
    if (!first) {
        first = &piece;
        return;
    }
    // Of the two, whoever is met first in `pieces` came first.
    for (const auto& other : pieces) {
        if (other.get() != first && other.get() != &piece) continue;
        first = other.get();
        return;
    }
}

void LevelInstancePieces::leave(PieceView& piece) {
    if (!isOnBoard(piece.grid())) return;
    auto*& first = cells[size_t(piece.grid().y * col + piece.grid().x)];
    if (first != &piece) return;
    first = nullptr;
    // The earliest of the others standing there takes over the cell.
    for (const auto& other : pieces) {
        if (other.get() == &piece || other->grid() != piece.grid()) continue;
        first = other.get();
        return;
    }
}

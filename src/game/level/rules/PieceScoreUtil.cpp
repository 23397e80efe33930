/*
 * Adds up a word's points while its tiles are still on the board. Chosen tiles come first, then
 * boxes next to them, then marked tiles, and `counted` keeps one reached in several ways from
 * paying twice.
 */
#include "game/level/rules/PieceScoreUtil.h"

#include <algorithm>

#include "game/level/rules/LevelInstancePieces.h"

int PieceScoreUtil::getPoints(const std::vector<Ref<PieceView>>& selected, const LevelInstancePieces& pieces) {
    std::vector<const PieceView*> counted;
    const auto isNew = [&](const PieceView* piece) {
        if (std::find(counted.begin(), counted.end(), piece) != counted.end()) return false;
        counted.push_back(piece);
        return true;
    };
    int points = 0;
    for (const auto& piece : selected) {
        points += piece->getPoints(piece->isBomb() ? BOMB : PIECE);
        isNew(piece.get());
        const auto [x, y] = piece->grid();
        for (const Cell grid : {Cell{x, y + 1}, {x, y - 1}, {x + 1, y}, {x - 1, y}}) {
            const auto* const box = pieces.at(grid);
            // A box between two chosen tiles pays once: 250 + 250 + 500 for plain tiles.
            if (box && box->isBox() && isNew(box)) points += BOX;
        }
    }
    for (const auto& piece : pieces.vPieces()) {
        if (!piece->hasToExplode || !isNew(piece.get())) continue;
        points += piece->getPoints(piece->isBomb() ? BOMB : piece->isBox() ? BOX : PIECE);
    }
    return points;
}

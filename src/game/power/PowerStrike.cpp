#include "game/power/PowerStrike.h"

#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PiecesSpecial.h"

void PowerStrike::hit(LevelView& board, PieceView& piece, bool spreads) {
    if (!piece.board) return;  // gone meanwhile
    auto& controller = LevelController::getInstance();
    if (piece.isBox() || piece.isMovingObstacle()) {
        if (!piece.isBreakeableBox()) return;
        piece.createBoxScore();
        piece.unbox();
        return board.forceFallPieces();
    }
    if (piece.isUnderMoss() || piece.illusion > 1) {
        if (piece.isUnderMoss()) {
            controller.destroyOverMoss(piece);
        } else {
            piece.backToIlusion();
        }
        board.forceFallPieces();
        if (!spreads) return;
        const auto [x, y] = piece.grid();
        for (const auto [right, down] : {Cell{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, -1}, {-1, -1}, {1, 1}, {-1, 1}}) {
            if (auto* const neighbour = board.levelPieces->at({x + right, y + down})) hit(board, *neighbour, false);
        }
        return;
    }
    if (!piece.isLetter()) return;
    const auto struck = refTo(&piece);
    const bool isSpecial = piece.isSpecial();
    PiecesSpecial::checkSpecial({struck}, *board.levelPieces);
    if (!isSpecial) controller.notifyPieceMatch(piece);
    board.levelPieces->splice(piece);
    piece.explode();
    delayedCall(isSpecial ? 1 : 0, {&board, [&board] { board.forceFallPieces(); }});
}

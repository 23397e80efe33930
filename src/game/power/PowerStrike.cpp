#include "game/power/PowerStrike.h"

#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PiecesSpecial.h"

namespace {

// In seconds.
constexpr double SWING = 0.2;   // until the blow lands
constexpr double BLAST = 1;     // from that of a coloured tile until others fall
constexpr double REFILL = 0.3;  // until the first new one does, too

bool isBoxed(const PieceView& piece) { return piece.isBox() || piece.isMovingObstacle(); }
bool isArmoured(const PieceView& piece) { return !isBoxed(piece) && (piece.isUnderMoss() || piece.illusion > 1); }

// Whether it was a coloured tile, which blasts others.
bool strike(LevelView& board, PieceView& piece) {
    auto& controller = LevelController::getInstance();
    if (isBoxed(piece)) {
        if (!piece.isBreakeableBox()) return false;
        piece.createBoxScore();
        piece.unbox();
        return false;
    }
    if (piece.isUnderMoss()) {
        controller.destroyOverMoss(piece);
        return false;
    }
    if (piece.illusion > 1) {
        piece.backToIlusion();
        return false;
    }
    if (!piece.isLetter()) return false;
    const bool isSpecial = piece.isSpecial();
    PiecesSpecial::checkSpecial({refTo(&piece)}, *board.levelPieces);
    if (!isSpecial) controller.notifyPieceMatch(piece);
    board.levelPieces->splice(piece);
    piece.explode();
    return isSpecial;
}

}

void PowerStrike::hit(LevelView& board, PieceView& piece) {
    if (!piece.board) return;  // gone meanwhile
    std::vector<Ref<PieceView>> struck = {refTo(&piece)};
    if (isArmoured(piece)) {
        const auto [x, y] = piece.grid();
        for (const auto [right, down] : {Cell{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, -1}, {-1, -1}, {1, 1}, {-1, 1}}) {
            if (auto* const neighbour = board.levelPieces->at({x + right, y + down})) struck.push_back(refTo(neighbour));
        }
    }
    bool hasBlasted = false;
    for (const auto& tile : struck) {
        if (tile->board) hasBlasted |= strike(board, *tile);  // one may have taken the next
    }
    // Nothing falls before the last blow, or that would meet tiles which have just come down.
    delayedCall(hasBlasted ? BLAST : 0, {&board, &LevelView::forceFallPieces});
}

void PowerStrike::hitSoon(LevelView& board, PieceView& piece) {
    board.blows++;
    delayedCall(SWING, {&board, [&board, piece = refTo(&piece)] { hit(board, *piece); }});
    delayedCall(SWING + BLAST + REFILL, {&board, [&board] { board.blows--; }});
}

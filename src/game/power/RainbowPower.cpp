#include "game/power/RainbowPower.h"

#include "engine/sound/SoundController.h"
#include "game/level/board/LevelView.h"

bool RainbowPower::canBeUsed() const {
    if (!board()) return false;
    const auto& pieces = board()->levelPieces->vPieces();
    return std::any_of(pieces.begin(), pieces.end(), [](auto& piece) { return piece->isSpecial(); });
}

bool RainbowPower::execute(PieceView*) {
    if (!canBeUsed()) return false;
    isActive = true;
    delayedCall(2, {this, [] { isActive = false; }});
    auto* const view = board();
    for (const auto& piece : view->levelPieces->vPieces()) {
        if (!piece->isSpecial()) continue;
        delayedCall(0.1, {view, [view, piece] {
                              if (piece->board) view->explodePiece(*piece, false);
                          }});
    }
    delayedCall(0.5, {view, [view] { view->forceFallPieces(); }});
    SoundController::getInstance().playSoundFX("sPowerWend");
    return true;
}

#include "game/power/SpecialPiecePower.h"

#include "base/net/LogController.h"
#include "engine/sound/SoundController.h"
#include "game/level/board/LevelView.h"
#include "game/power/PowerStrike.h"

bool SpecialPiecePower::canChange(const PieceView& piece) { return piece.isLetter() && !piece.isMovingObstacle(); }

bool SpecialPiecePower::execute(PieceView* piece) {
    if (!board() || !piece || !canChange(*piece)) return false;
    LogController::getInstance().sendLog("PODER PECA ESPECIAL USADO");
    piece->turnToSpecial(PieceModel::Color::green);
    SoundController::getInstance().playSoundFX("sPowerWend");
    PowerStrike::hitSoon(*board(), *piece);
    return true;
}

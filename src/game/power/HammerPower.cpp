/*
 * Has the chosen tile struck through PowerStrike and, half a second later, tells all tiles to
 * mutate as after a move.
 */
#include "game/power/HammerPower.h"

#include "base/net/LogController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/sound/SoundController.h"
#include "game/level/board/LevelView.h"
#include "game/level/rules/PieceEvent.h"
#include "game/power/PowerStrike.h"

bool HammerPower::execute(PieceView* piece) {
    // Hats and rocks without moss are refused before anything is logged or heard.
    if (!board() || !piece || !(piece->isLetter() || piece->isBreakeableBox() || piece->isUnderMoss())) return false;
    LogController::getInstance().sendLog("PODER MARTELO USADO");
    SoundController::getInstance().playSoundFX("sPowerHammer");
    PowerStrike::hitSoon(*board(), *piece);
    delayedCall(0.5, {board(), [] { EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_MUTATE_PIECES, NOWHERE)); }});
    return true;
}

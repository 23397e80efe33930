/*
 * Gives powers the current board and judges from movement, pending blows and touchability whether
 * it is at rest.
 */
#include "game/power/BasicPower.h"

#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"

LevelView* BasicPower::board() { return LevelController::getInstance().view.get(); }

bool BasicPower::isBoardAtRest() {
    return board() && !board()->hasPiecesMoving() && board()->blows == 0 && board()->grid->sprite->touchable;
}

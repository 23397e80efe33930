#include "game/power/BasicPower.h"

#include "game/level/flow/LevelController.h"

LevelView* BasicPower::board() { return LevelController::getInstance().view.get(); }

/*
 * Passes a line on with a prefix and the player's name, provided that its category is switched on
 * and the game isn't a local test.
 */
#include "base/net/LogController.h"

#include "base/config/GameState.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "runtime/core/Text.h"

void LogController::sendLog(std::string_view text, std::string_view category) const {
    if (!dLogsActivate.contains(category) || GameState::isLocalTest()) return;
    GameRequestController::getInstance().sendLog(Text::join("[FLASH]", UserDataController::getInstance().model.name, " ", text));
}

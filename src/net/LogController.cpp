/*
 * Hands a line with the player's name to the request controller, if its category is active and
 * this is no local test.
 */
#include "net/LogController.h"

#include "config/GameState.h"
#include "data/UserDataController.h"
#include "net/GameRequestController.h"
#include "runtime/core/Text.h"

void LogController::sendLog(std::string_view text, std::string_view category) const {
    if (!dLogsActivate.contains(category) || GameState::isLocalTest()) return;
    GameRequestController::getInstance().sendLog(Text::join("[FLASH]", UserDataController::getInstance().model.name, " ", text));
}

/*
 * Adds the player's social network id to lines for the server's log, and holds them back for one
 * excluded id.
 */
#include "base/net/GlobalDebugData.h"

#include "base/net/GameRequestController.h"
#include "engine/device/Settings.h"
#include "runtime/core/Text.h"

bool GlobalDebugData::isTestUser() { return !PRELOADER_USER_FACEBOOK_ID.empty() && PRELOADER_USER_FACEBOOK_ID == Settings::testUserId; }

void GlobalDebugData::logForTestUsers(std::string_view text) {
    if (isTestUser()) logForAllUsers(text);
}

void GlobalDebugData::logForAllUsers(std::string_view text) {
    const auto& id = PRELOADER_USER_FACEBOOK_ID;
    if (!id.empty() && id == Settings::excludedUserId) return;
    // Without an id the line ends in "face id: null" and is still sent.
    GameRequestController::getInstance().sendLog(Text::join(text, " face id: ", id.empty() ? "null" : id));
}

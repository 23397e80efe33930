/*
 * Checks for a life and changes between the map and the game's screen by broadcasting events.
 * showGameScreen doesn't check for a life itself, so a caller must ask checkLife first.
 */
#include "meta/mode/ModeUtil.h"

#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundController.h"
#include "meta/heart/HeartEvent.h"
#include "meta/map/MobileMapScreen.h"

bool ModeUtil::checkLife() {
    if (UserDataController::getInstance().model.hasLife()) return true;
    EventBroadcaster::broadcastEvent(HeartEvent(HeartEvent::REQUEST_HEART_BUY_SCREEN));
    return false;
}

void ModeUtil::showGameScreen(const Callback& closeWindows) {
    SoundController::getInstance().stopMusic();
    MobileMapScreen::disable();
    closeWindows();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
}

void ModeUtil::showMap() {
    // When the map is already the current screen, neither event is sent, so this can't unlock a
    // map that is locked for the way into a level.
    if (ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP) return;
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP));
}

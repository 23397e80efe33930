/*
 * Holds the one running lesson and passes the level's events on to it. Without a lesson, create(),
 * pieceReleased() and destroy() do nothing, so callers needn't ask first.
 */
#include "game/tutorial/TutorialController.h"

#include "base/config/GameState.h"
#include "base/config/LevelMode.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/tutorial/MobileTutorialLevelPower.h"
#include "game/tutorial/TutorialFactory.h"
#include "meta/map/MobileMapScreen.h"

void TutorialController::initGame(int number) {
    // A lesson that is already running stays.
    if (level || GameState::isLocalTest()) return;
    level = TutorialFactory::getTutorialLevelByNumber(number);
    if (level) EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
}

void TutorialController::initPower() {
    if (LevelMode::hasLessons() && !GameState::isLocalTest()) level = make<MobileTutorialLevelPower>();
}

void TutorialController::create() {
    if (level) level->create();
}

void TutorialController::pieceReleased() {
    if (level) level->reset();
}

void TutorialController::destroy() {
    if (!level) return;
    // The field is emptied before the lesson is destroyed, so a call that comes back here
    // meanwhile finds nothing to end.
    std::exchange(level, nullptr)->destroy();
    MobileMapScreen::enable();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
}

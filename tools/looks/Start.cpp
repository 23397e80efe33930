/*
 * Brings up the game behind a picture. startGame opens the storage, writes the reached level and
 * only then makes the application, so the level is already stored when the game begins; openLevel
 * asks for the game screen by an event.
 */
#include "tools/looks/Start.h"

#include "app/MainAndroid.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/DailyPrize.h"
#include "runtime/time/Steps.h"

void startGame(int highestLevel) {
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    States::setData(States::USER_DATA_MAX_LEVEL, highestLevel);
    skipDailyPrizes();
    // Static, so the game outlives this call, and a later call makes no second one.
    static const auto game = make<MainAndroid>();
    Steps::advance(3);
}

void openLevel() { EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME)); }

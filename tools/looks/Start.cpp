#include "tools/looks/Start.h"

#include "app/MainAndroid.h"
#include "data/Screen.h"
#include "data/SharedObjectIDUtil.h"
#include "data/SharedObjectPersist.h"
#include "data/States.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "runtime/time/Steps.h"

void startGame(int highestLevel) {
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    States::setData(States::USER_DATA_MAX_LEVEL, highestLevel);
    static const auto game = make<MainAndroid>();
    Steps::advance(3);
}

void openLevel() { EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME)); }

#include "meta/heart/HeartTimer.h"

#include <algorithm>

#include "base/player/HeartUtil.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/time/TimerController.h"
#include "game/level/flow/LevelController.h"

namespace {

const std::string NAME(UserInterfaceType::HEART);

TimedObject& hearts() { return UserDataController::getInstance().model.hearts; }

}

int HeartTimer::countLives() { return std::min(hearts().amount + LevelController::getInstance().holdsLife, hearts().maxAmount); }

void HeartTimer::start() {
    if (!isRunning || hearts().amount >= hearts().maxAmount) restart();
}

void HeartTimer::restart() {
    EventBroadcaster::addEventListener(TimerObjectEvent::COMPLETE, this, &HeartTimer::complete);
    TimerController::getInstance().destroyTimer(NAME);
    isRunning = hearts().amount < hearts().maxAmount;
    const int whole = hearts().rechargeTime;
    const bool isOneDue = HeartUtil::getHearts() > hearts().amount;
    if (isRunning) TimerController::getInstance().addTimer(NAME, 0, whole, isOneDue ? 0 : std::max(whole - HeartUtil::getSeconds(), 0));
}

void HeartTimer::complete(const TimerObjectEvent& event) {
    if (event.object->name != NAME) return;
    hearts().incrementAmount();
    HeartUtil::store(hearts().amount, 0);
    restart();
    onLife.call();
}

/*
 * Keeps one named timer in step with the player's lives. When it completes, restart() credits the
 * lives that are due, starts the next countdown if some are still missing, and calls onLife.
 */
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

const TimedObject& hearts() { return UserDataController::getInstance().model.hearts; }

}

// With a maximum of 5, an amount of 5 and a held life still count as 5.
int HeartTimer::countLives() { return std::min(hearts().amount + LevelController::getInstance().holdsLife(), hearts().maxAmount); }

void HeartTimer::start() {
    if (!isRunning || hearts().amount >= hearts().maxAmount) restart();
}

void HeartTimer::restart() {
    EventBroadcaster::addEventListener(TimerObjectEvent::COMPLETE, this, &HeartTimer::complete);
    TimerController::getInstance().destroyTimer(NAME);
    // recharge() comes before the amount is read, as it may bring lives back.
    const int back = UserDataController::getInstance().recharge();
    isRunning = hearts().amount < hearts().maxAmount;
    const int whole = hearts().rechargeTime;
    // With a rechargeTime of 1800 and getSeconds() at 600, the timer starts at 1200 of 1800.
    if (isRunning) TimerController::getInstance().addTimer(NAME, 0, whole, whole - HeartUtil::getSeconds());
    if (back > 0) onLife.call();
}

void HeartTimer::complete(const TimerObjectEvent& event) {
    if (event.object->name == NAME) restart();
}

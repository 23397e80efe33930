/*
 * Shows either a countdown or the localized MAX text beside the lives, and offers the button only
 * with the countdown. onCount() picks the state by comparing max with the model's maxAmount, and
 * tick events rewrite the countdown from then on. The tick listener lives from build() to
 * destroy().
 */
#include "desktop/bar/UserInterfaceTimerObject.h"

#include <algorithm>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/HeartUtil.h"
#include "base/player/TimedObject.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/time/TimerObject.h"
#include "engine/time/TimerUtil.h"
#include "meta/heart/HeartTimer.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr int ENABLED = 1, DISABLED = 2;  // frames of the button

const TimedObject& hearts() { return UserDataController::getInstance().model.hearts; }
}

UserInterfaceTimerObject::UserInterfaceTimerObject(Clip& button, Callback onClick, ClipText& value, ClipText& timer)
    : UserInterfaceAtributeObject(button, std::move(onClick), value, UserInterfaceType::HEART), timer(refTo(&timer)) {}

void UserInterfaceTimerObject::build() {
    UserInterfaceAtributeObject::build();
    EventBroadcaster::addEventListener(TimerObjectEvent::TICK, this, &UserInterfaceTimerObject::onTick);
}

void UserInterfaceTimerObject::onCount() {
    max < hearts().maxAmount ? refreshToBeginTimer() : refreshToMaxTimer();
    HeartTimer::getInstance().start();
}

void UserInterfaceTimerObject::refreshToMaxTimer() {
    timer->setText(LanguageData::localize(LanguageKey::MAX));
    timer->pivotX = LanguageData::LANGUAGE == "ru" ? 3 : 0;
    content->goToAndStop(DISABLED);
    removeButton();
}

void UserInterfaceTimerObject::refreshToBeginTimer() {
    // Cut at zero: a recharge time of 100 with 130 from getSeconds() would give -30, and shows as
    // 0.
    timer->setText(TimerUtil::getTextBySeconds(std::max(hearts().rechargeTime - HeartUtil::getSeconds(), 0)));
    timer->pivotX = 0;
    // Only the DISABLED state has lost its button. The frame must be read before goToAndStop()
    // changes it.
    if (content->currentFrame() == DISABLED) createButton();
    content->goToAndStop(ENABLED);
}

void UserInterfaceTimerObject::onTick(const TimerObjectEvent& event) {
    // Other timers send this event too, hence the name; at full lives the MAX text must stay.
    if (event.object->name == UserInterfaceType::HEART && max < hearts().maxAmount)
        timer->setText(TimerUtil::getTextBySeconds(event.object->current));
}

void UserInterfaceTimerObject::destroy() {
    EventBroadcaster::removeEventListener(TimerObjectEvent::TICK, this, &UserInterfaceTimerObject::onTick);
    UserInterfaceAtributeObject::destroy();
}

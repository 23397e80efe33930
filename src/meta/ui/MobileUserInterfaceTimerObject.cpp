#include "meta/ui/MobileUserInterfaceTimerObject.h"

#include "base/analytics/MixpanelController.h"
#include "base/language/LanguageData.h"
#include "base/player/HeartUtil.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/time/TimerController.h"
#include "engine/time/TimerUtil.h"
#include "game/level/flow/LevelController.h"

namespace {

constexpr auto COUNTDOWN = "heart";

TimedObject& hearts() { return UserDataController::getInstance().model.hearts; }
bool areFull() { return hearts().amount >= hearts().maxAmount; }

// What the level being played costs, unless it is won.
int lent() { return LevelController::getInstance().holdsLife; }

}

MobileUserInterfaceTimerObject::MobileUserInterfaceTimerObject(const Ref<Button>& buttonEnable, const Ref<DisplayObject>& buttonDisable,
                                                               const Ref<TextField>& value, const Ref<TextField>& timer)
    : MobileUserInterfaceAtributeObject(value, UserInterfaceType::HEART),
      buttonEnable(buttonEnable),
      buttonDisable(buttonDisable),
      timer(timer) {}

void MobileUserInterfaceTimerObject::build() {
    MobileUserInterfaceAtributeObject::build();
    EventBroadcaster::addEventListener(TimerObjectEvent::TICK, this, &MobileUserInterfaceTimerObject::onTick);
    EventBroadcaster::addEventListener(TimerObjectEvent::COMPLETE, this, &MobileUserInterfaceTimerObject::onComplete);
    refresh();
}

void MobileUserInterfaceTimerObject::refresh() {
    updateMax(std::min(hearts().amount + lent(), hearts().maxAmount));
    if (!timerRunning || areFull()) startCountdown();
}

void MobileUserInterfaceTimerObject::updateText() {
    if (areFull()) timer->text = LanguageData::localize(LanguageKey::MAX);
}

// Whoever tells has changed the profile already.
void MobileUserInterfaceTimerObject::onUpdateValue(const UserInterfaceEvent& event) {
    if (event.valueType != type) return;
    UserDataController::getInstance().refreshAmount();
    countTo(std::min(hearts().amount + lent(), hearts().maxAmount));
    MixpanelController::getInstance().updateLives(max);
    startCountdown();
}

// It always runs from what the device has noted: there is one countdown, and none is late.
void MobileUserInterfaceTimerObject::startCountdown() {
    TimerController::getInstance().destroyTimer(COUNTDOWN);
    buttonEnable->visible = !areFull();
    buttonDisable->visible = areFull();
    updateText();
    const int whole = hearts().rechargeTime;
    timerRunning = !areFull();
    if (timerRunning) TimerController::getInstance().addTimer(COUNTDOWN, 0, whole, std::max(whole - HeartUtil::getSeconds(), 0));
}

void MobileUserInterfaceTimerObject::onTick(const TimerObjectEvent& event) {
    if (event.object->name == COUNTDOWN && !areFull()) timer->text = TimerUtil::getTextBySeconds(event.object->current);
}

void MobileUserInterfaceTimerObject::onComplete(const TimerObjectEvent& event) {
    if (event.object->name != COUNTDOWN) return;
    updateMax(std::min(max + 1, hearts().maxAmount));
    hearts().incrementAmount();
    HeartUtil::store(hearts().amount, 0);
    startCountdown();
    listener.complete(event.object);
}

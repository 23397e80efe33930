/*
 * Shows the number of lives with a countdown beside it, and swaps the buy button for another
 * picture when the lives are full. Two paths lead here: refresh() sets the number at once, while a
 * value event counts to it. Both then settle button and text and set HeartTimer going; tick events
 * write the countdown.
 */
#include "meta/ui/MobileUserInterfaceTimerObject.h"

#include "base/analytics/MixpanelController.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/time/TimerObject.h"
#include "engine/time/TimerUtil.h"
#include "meta/heart/HeartTimer.h"

namespace {

bool areFull() { return HeartTimer::countLives() == UserDataController::MAX_HEARTS; }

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
    refresh();
}

void MobileUserInterfaceTimerObject::refresh() {
    updateMax(HeartTimer::countLives());
    refreshButton();
    HeartTimer::getInstance().start();
}

// Below the maximum nothing is written, and the old text stays until the next tick.
void MobileUserInterfaceTimerObject::updateText() {
    if (areFull()) timer->text = LanguageData::localize(LanguageKey::MAX);
}

// The event only says that something changed: the number itself comes from HeartTimer.
void MobileUserInterfaceTimerObject::onUpdateValue(const UserInterfaceEvent& event) {
    if (event.valueType != type) return;
    countTo(HeartTimer::countLives());
    MixpanelController::getInstance().updateLives(max);
    refreshButton();
    HeartTimer::getInstance().restart();
}

void MobileUserInterfaceTimerObject::refreshButton() {
    buttonEnable->visible = !areFull();
    buttonDisable->visible = areFull();
    updateText();
}

// With full lives a late tick is dropped, or it would overwrite the text for the maximum.
void MobileUserInterfaceTimerObject::onTick(const TimerObjectEvent& event) {
    if (event.object->name == type && !areFull()) timer->text = TimerUtil::getTextBySeconds(event.object->current);
}

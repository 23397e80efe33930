/*
 * Shows a number in a text field and lets a tween on the object itself count it up or down. The
 * tween writes through the same setter as a direct change, while `max` already holds the goal.
 */
#include "meta/ui/MobileUserInterfaceAtributeObject.h"

#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"

void MobileUserInterfaceAtributeObject::build() {
    EventBroadcaster::addEventListener(UserInterfaceEvent::UPDATE_VALUE, this, &MobileUserInterfaceAtributeObject::onUpdateValue);
}

void MobileUserInterfaceAtributeObject::set(Prop, double number) {
    total = number;
    value->text = NumberUtil::round(std::to_string(int(number)));
}

void MobileUserInterfaceAtributeObject::updateMax(int number) {
    // A count still under way would overwrite the number that is set here.
    stopTweens(*this);
    max = number;
    set(Prop::value, max);
}

// Jumps to the former goal first. If a count to 150 has reached 120 when 200 comes in, the text
// shows 150 and counts on from there.
void MobileUserInterfaceAtributeObject::countTo(int number) {
    set(Prop::value, std::exchange(max, number));
    tween(refTo(this), 0.6).to(Prop::value, max).ease(Ease::linear);
}

// Whoever tells has changed the profile already, and the bar may have been refreshed since.
void MobileUserInterfaceAtributeObject::onUpdateValue(const UserInterfaceEvent& event) {
    if (event.valueType == type) countTo(UserDataController::getInstance().model.coins);
}

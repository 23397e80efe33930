/*
 * Keeps one number of the top bar, such as gold or lives, in step with the changes that are
 * broadcast. `max` holds the amount reached and `total` the one on show, which may still be
 * counting towards it.
 */
#include "desktop/bar/UserInterfaceAtributeObject.h"

#include <algorithm>

#include "base/analytics/MixpanelController.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/ClipText.h"

UserInterfaceAtributeObject::UserInterfaceAtributeObject(Clip& button, Callback onClick, ClipText& value, std::string_view type)
    : UserInterfaceObject(button, std::move(onClick)), value(refTo(&value)), type(type) {}

void UserInterfaceAtributeObject::build() {
    UserInterfaceObject::build();
    EventBroadcaster::addEventListener(UserInterfaceEvent::UPDATE_VALUE, this, &UserInterfaceAtributeObject::onUpdateValue);
}

// The tween calls this with fractions on its way; they are cut off, so 12.7 shows as 12.
void UserInterfaceAtributeObject::set(Prop, double number) {
    total = number;
    value->setText(NumberUtil::round(std::to_string(int(number))));
}

void UserInterfaceAtributeObject::updateMax(int number) {
    // A count still running would otherwise write its older numbers over the new one.
    stopTweens(*this);
    max = number;
    set(Prop::value, max);
    onCount();
}

void UserInterfaceAtributeObject::onUpdateValue(const UserInterfaceEvent& event) {
    const bool isHeart = type == UserInterfaceType::HEART;
    if (event.valueType != type || (isHeart && UserDataController::getInstance().model.hasInfiniteLives)) return;
    const int before = max, most = isHeart ? UserDataController::MAX_HEARTS : INT32_MAX;
    // Added in 64 bits, so a large sum can't overflow before it is limited. With 4 lives, a change
    // of 3 gives 5.
    updateMax(int(std::clamp<int64_t>(int64_t(max) + event.value, 0, most)));
    if (isHeart) MixpanelController::getInstance().updateLives(max);
    // updateMax() already shows the new amount; an animated label goes back to the old one and
    // counts up or down from there.
    if (!isAnimated) return;
    set(Prop::value, before);
    tween(refTo(this), 0.6).to(Prop::value, max).ease(Ease::linear);
}

void UserInterfaceAtributeObject::destroy() {
    EventBroadcaster::removeEventListener(UserInterfaceEvent::UPDATE_VALUE, this, &UserInterfaceAtributeObject::onUpdateValue);
    UserInterfaceObject::destroy();
}

#include "meta/ui/MobileUserInterfaceAtributeObject.h"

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
    stopTweens(*this);
    max = number;
    set(Prop::value, max);
}

void MobileUserInterfaceAtributeObject::countTo(int number) {
    set(Prop::value, std::exchange(max, number));
    tween(refTo(this), 0.6).to(Prop::value, max).ease(Ease::linear);
}

void MobileUserInterfaceAtributeObject::onUpdateValue(const UserInterfaceEvent& event) {
    if (event.valueType == type) countTo(int(std::clamp<int64_t>(int64_t(max) + event.value, 0, INT32_MAX)));
}

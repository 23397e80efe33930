#include "meta/heart/MobileHeartObject.h"

#include "meta/map/MobileMapScreen.h"

// A finger that has moved the map meant no friend.
void MobileHeartObject::onTrigger() {
    if (!MobileMapScreen::isMoving) onClick();
}

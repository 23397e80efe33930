#include "map/MobileMapCamera.h"

#include <cmath>

#include "engine/LoopManager.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/util/StageUtil.h"
#include "map/MapCameraEvent.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionController.h"
#include "map/section/SectionsView.h"
#include "runtime/time/Calls.h"

namespace {

constexpr double FINGERTIP = 10;  // how far a finger moves by itself when it taps, at the scale of the screen's density

SectionsView* sections() { return SectionController::getInstance().view.get(); }

}

void MobileMapCamera::build() {
    glide.length = StageUtil::STAGE_HEIGHT;
    EventBroadcaster::addEventListener(MapCameraEvent::REFRESH_POSITION, this, &MobileMapCamera::onRefreshPosition);
    LoopManager::getInstance().add(this);
}

void MobileMapCamera::measure() {
    glide.first = StageUtil::STAGE_HEIGHT - sections()->bottom();
    glide.last = -sections()->top();
}

void MobileMapCamera::place() {
    layer->y = std::round(glide.place());
    sections()->cover(-layer->y, StageUtil::STAGE_HEIGHT - layer->y);
}

void MobileMapCamera::update() {
    if (!sections()) return;
    measure();
    if (isTweening(*layer)) {
        glide.moveTo(layer->y);
    } else {
        glide.step();
    }
    place();
}

void MobileMapCamera::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began && (finger == -1 || finger == touch.finger)) {
        finger = touch.finger;
        began = touch.point;
        MobileMapScreen::isMoving = false;
        // Who stops the map doesn't want to open the level that happens to be there.
        if (glide.isFlying()) push(touch);
        stopTweens(*layer);
        glide.hold(touch.point.y);
    }
    if (touch.finger != finger) return;
    if (touch.phase == Touch::moved) {
        if (std::hypot(touch.point.x - began.x, touch.point.y - began.y) > FINGERTIP * BitmapDataUtil::SCALE) push(touch);
        glide.follow(touch.point.y);
    }
    if (touch.phase == Touch::ended) {
        finger = -1;
        layer->touchable = true;
        glide.release();
        delayedCall(0.1, {this, [this] {
                              if (finger == -1) MobileMapScreen::isMoving = false;
                          }});
    }
}

// From now on the finger is the map's alone. A button under it has heard of the touch first: told again, it finds that it has lost it.
void MobileMapCamera::push(const Touch& touch) {
    if (std::exchange(MobileMapScreen::isMoving, true)) return;
    layer->touchable = false;
    touch.target->onTouch.call({Touch::moved, touch.finger, touch.point, touch.target});
}

void MobileMapCamera::onRefreshPosition(const MapCameraEvent& event) {
    if (finger != -1) return;
    const double y = StageUtil::STAGE_HEIGHT / 2 - event.object.y;
    sections()->know(-y, StageUtil::STAGE_HEIGHT - y);  // only then the ends of the map are known, if one is near
    measure();
    Glide target = glide;
    target.moveTo(y);
    stopTweens(*layer);
    if (event.tween) {
        tween(layer, 2).to(Prop::y, target.place()).ease(Ease::quintInOut);
        return;
    }
    glide = target;
    place();
}

void MobileMapCamera::destroy() {
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(MapCameraEvent::REFRESH_POSITION, this, &MobileMapCamera::onRefreshPosition);
    LoopManager::getInstance().remove(this);
    end();
}

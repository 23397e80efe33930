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

constexpr double FINGERTIP = 8;  // units of the map that a finger moves by itself when it taps

}

void MobileMapCamera::build() {
    across.length = StageUtil::STAGE_WIDTH;
    down.length = StageUtil::STAGE_HEIGHT;
    EventBroadcaster::addEventListener(MapCameraEvent::REFRESH_POSITION, this, &MobileMapCamera::onRefreshPosition);
    LoopManager::getInstance().add(this);
}

void MobileMapCamera::measure() {
    const auto& sections = SectionController::getInstance().view;
    across.first = std::min(StageUtil::STAGE_WIDTH - std::round(MobileSectionView::WIDTH * BitmapDataUtil::SCALE), 0.0);
    down.first = StageUtil::STAGE_HEIGHT - sections->bottom();
    down.last = -sections->top();
}

void MobileMapCamera::place() {
    layer->x = std::round(across.place());
    layer->y = std::round(down.place());
    SectionController::getInstance().view->cover(-layer->y, StageUtil::STAGE_HEIGHT - layer->y);
}

void MobileMapCamera::update() {
    if (!SectionController::getInstance().view) return;
    measure();
    if (isTweening(*layer)) {
        across.moveTo(layer->x);
        down.moveTo(layer->y);
    } else {
        across.step();
        down.step();
    }
    place();
}

void MobileMapCamera::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began && (finger == -1 || finger == touch.finger)) {
        finger = touch.finger;
        began = touch.point;
        // Who stops the map doesn't want to open the level that happens to be there.
        MobileMapScreen::isMoving = across.isFlying() || down.isFlying() || isTweening(*layer);
        stopTweens(*layer);
        across.hold(touch.point.x);
        down.hold(touch.point.y);
    }
    if (touch.finger != finger) return;
    if (touch.phase == Touch::moved) {
        const double way = std::hypot(touch.point.x - began.x, touch.point.y - began.y);
        if (way > FINGERTIP * BitmapDataUtil::SCALE) MobileMapScreen::isMoving = true;
        across.follow(touch.point.x);
        down.follow(touch.point.y);
    }
    if (touch.phase == Touch::ended) {
        finger = -1;
        across.release();
        down.release();
        delayedCall(0.1, {this, [this] {
                              if (finger == -1) MobileMapScreen::isMoving = false;
                          }});
    }
}

void MobileMapCamera::onRefreshPosition(const MapCameraEvent& event) {
    const double x = StageUtil::STAGE_WIDTH / 2 - 36 * BitmapDataUtil::SCALE - event.object.x,
                 y = StageUtil::STAGE_HEIGHT / 2 - event.object.y;
    auto& sections = *SectionController::getInstance().view;
    // Only then the ends of the map are known, if one is near.
    if (event.tween) {
        sections.know(-y, StageUtil::STAGE_HEIGHT - y);
    } else {
        sections.cover(-y, StageUtil::STAGE_HEIGHT - y, true);
    }
    measure();
    if (finger != -1) return;
    Glide targetX = across, targetY = down;
    targetX.moveTo(x);
    targetY.moveTo(y);
    stopTweens(*layer);
    if (event.tween) {
        tween(layer, 2).to(Prop::x, targetX.place()).to(Prop::y, targetY.place()).ease(Ease::quintInOut);
        return;
    }
    across = targetX;
    down = targetY;
    place();
}

void MobileMapCamera::destroy() {
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(MapCameraEvent::REFRESH_POSITION, this, &MobileMapCamera::onRefreshPosition);
    LoopManager::getInstance().remove(this);
    end();
}

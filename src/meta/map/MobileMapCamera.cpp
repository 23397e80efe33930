#include "meta/map/MobileMapCamera.h"

#include <cmath>

#include "engine/LoopManager.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/StageUtil.h"
#include "meta/map/MapArt.h"
#include "meta/map/MapCameraEvent.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionsView.h"
#include "runtime/time/Calls.h"

void MobileMapCamera::build() {
    EventBroadcaster::addEventListener(MapCameraEvent::REFRESH_POSITION, this, &MobileMapCamera::onRefreshPosition);
    LoopManager::getInstance().add(this);
    layer->parent()->onTouch.add({this, &MobileMapCamera::onTouch});
}

// The nearest place of the layer where there is land all over the screen, on whole pixels.
Point MobileMapCamera::limit(Point place) const {
    const double width = StageUtil::STAGE_WIDTH, height = StageUtil::STAGE_HEIGHT;
    sections->measure(-place.y, height - place.y);  // only then the ends of the map are known, if one is near
    return {std::round(std::max(std::min(place.x, 0.0), width - MapArt::width())),
            std::round(std::min(std::max(place.y, height - sections->bottom()), -sections->top()))};
}

void MobileMapCamera::moveTo(Point place) {
    const Point allowed = limit(place);
    layer->x = allowed.x;
    layer->y = allowed.y;
}

void MobileMapCamera::update() {
    moveTo({layer->x, layer->y});
    sections->cover(-layer->y, StageUtil::STAGE_HEIGHT - layer->y);
}

void MobileMapCamera::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began && (finger == -1 || finger == touch.finger)) {
        finger = touch.finger;
        stopTweens(*layer);
        anchor = touch.in(*layer);
        last = touch.point;
        way = {};
    }
    if (touch.finger != finger) return;
    if (touch.phase == Touch::moved) drag(touch);
    if (touch.phase == Touch::ended) {
        finger = -1;
        layer->touchable = true;
        delayedCall(0.1, {this, [this] { MobileMapScreen::isMoving = !layer->touchable; }});
    }
}

void MobileMapCamera::drag(const Touch& touch) {
    const Point wanted{touch.point.x - anchor.x, touch.point.y - anchor.y};
    moveTo(wanted);
    // At its end the map stops under the finger, and follows again as soon as the finger turns back.
    if (std::abs(layer->x - wanted.x) >= 1) anchor.x = touch.point.x - layer->x;
    if (std::abs(layer->y - wanted.y) >= 1) anchor.y = touch.point.y - layer->y;

    way = {way.x + std::abs(touch.point.x - last.x), way.y + std::abs(touch.point.y - last.y)};
    last = touch.point;
    const Point button = MobileLevelButtonView::SIZE;
    const bool isPush = way.x >= button.x * BitmapDataUtil::SCALE || way.y >= button.y * BitmapDataUtil::SCALE;
    if (!isPush || !layer->touchable) return;
    // The finger now only drags the map. A pressed button gets this move again and lets go, for its layer takes no touches any more.
    MobileMapScreen::isMoving = true;
    sections->onMapMoved();
    layer->touchable = false;
    touch.target->onTouch.call(touch);
}

void MobileMapCamera::onRefreshPosition(const MapCameraEvent& event) {
    if (finger != -1) return;
    const Point centerPoint{StageUtil::STAGE_WIDTH / 2 - 36 * BitmapDataUtil::SCALE, double(StageUtil::STAGE_HEIGHT / 2)};
    const Point target = limit({centerPoint.x - event.object.x, centerPoint.y - event.object.y});
    stopTweens(*layer);
    if (event.tween) {
        tween(layer, 2).to(Prop::x, target.x).to(Prop::y, target.y).ease(Ease::quintInOut);
        return;
    }
    moveTo(target);
    update();
}

void MobileMapCamera::destroy() {
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(MapCameraEvent::REFRESH_POSITION, this, &MobileMapCamera::onRefreshPosition);
    LoopManager::getInstance().remove(this);
    layer->touchable = true;  // a finger may still lie on the map
    MobileMapScreen::isMoving = false;
    end();
}

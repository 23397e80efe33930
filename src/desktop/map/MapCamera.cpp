/*
 * Turns requests for a point on the map into a vertical position of the container. They come as
 * events that carry the point and whether to glide, or straight through refreshPosition().
 */
#include "desktop/map/MapCamera.h"

#include <algorithm>
#include <cmath>

#include "desktop/PageLayout.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/map/MapCameraEvent.h"
#include "runtime/display/Container.h"
#include "runtime/display/Quad.h"
#include "runtime/time/Tween.h"

MapCamera::MapCamera(const Ref<Container>& container, bool debug)
    : container(container), center(make<Quad>(Rect{0, 0, PageLayout::WIDTH, 1}, 0xFF0000)) {
    center->y = std::floor(PageLayout::height() / 2);
    if (debug) container->parent()->addChild(center);
}

void MapCamera::build() { EventBroadcaster::addEventListener(MapCameraEvent::REFRESH_POSITION, this, &MapCamera::onRefreshPosition); }

// With the centre at 300, a point at y = 100 gives 200, while one at 500 would give -200 and is
// held at 0. There is no upper bound here; MapScreen::moveToSection() applies its own.
Point MapCamera::getFinalPosition(Point point) const { return {0, std::max(center->y - point.y, 0.0)}; }

void MapCamera::onRefreshPosition(const MapCameraEvent& event) { refreshPosition(getFinalPosition(event.object), event.tween); }

void MapCamera::refreshPosition(Point place, bool glides) {
    // An earlier glide would otherwise go on changing y after the new position is set.
    stopTweens(*container);
    if (glides) {
        tween(container, 2).to(Prop::y, place.y).ease(Ease::quintInOut);
    } else {
        container->y = place.y;
    }
}

void MapCamera::destroy() {
    EventBroadcaster::removeEventListener(MapCameraEvent::REFRESH_POSITION, this, &MapCamera::onRefreshPosition);
    center->destroy();
    end();
}

/*
 * Stands the player's picture and its shadow in one container and animates the walk. A tween moves
 * the container in a straight line, while pose() sets picture and shadow inside it from the
 * elapsed time alone, so no error adds up between frames. Both use the same easing and length,
 * which keeps the detour in step with the straight way.
 */
#include "meta/map/section/MobileLevelUserPicView.h"

#include <cmath>
#include <numbers>

#include "meta/map/MapArt.h"
#include "runtime/time/Steps.h"

namespace {

constexpr double WALK = 2;  // seconds

// Before the first and after the last one the walk is too slow to be seen: there the picture crouches, and comes to rest.
struct Hop {
    double begin, end, height;
};
constexpr Hop HOPS[] = {{0.45, 0.8, 20}, {0.8, 1.2, 40}, {1.2, 1.55, 20}};

}

void MobileLevelUserPicView::build() {
    shadow = MapArt::decoration(MapArt::draw("mcMapShadow"), {});
    // The picture's origin is the middle of its lower edge, so squashing presses it against the
    // ground.
    image->pivotX = std::round(SIZE / 2 * BitmapDataUtil::SCALE);
    image->pivotY = std::round(SIZE * BitmapDataUtil::SCALE);
    sprite->pivotX = -image->pivotX;  // it is posed about the middle of its foot
    sprite->pivotY = -image->pivotY;
    sprite->touchable = false;
    sprite->addChild(shadow);
    sprite->addChild(image);
    map.addChild(sprite);
    BasicLevelPic::build();
}

void MobileLevelUserPicView::redraw() { image->texture = draw(); }

void MobileLevelUserPicView::refreshPosition(Point place) {
    sprite->x = place.x;
    sprite->y = place.y;
}

void MobileLevelUserPicView::walk(Point via, Point place, const Callback& onArrival) {
    // This is how far `via` lies from the middle of the straight line: from (0, 0) to (100, 0) by
    // way of (50, 30) it is (0, 30), added in full when half the way is done.
    const Point detour{via.x - (sprite->x + place.x) / 2, via.y - (sprite->y + place.y) / 2};
    const double lean = place.x < sprite->x ? -0.2 : 0.2;
    tween(sprite, WALK)
        .to(Prop::x, place.x)
        .to(Prop::y, place.y)
        .ease(Ease::quintInOut)
        .each(
            {this, [=, this, begin = Steps::time(false)] { pose(std::min(double(Steps::time(false) - begin) / 1e6, WALK), detour, lean); }})
        .then(onArrival);
}

void MobileLevelUserPicView::pose(double seconds, Point detour, double lean) {
    using std::numbers::pi;
    const double first = std::begin(HOPS)->begin, last = std::rbegin(HOPS)->end;
    double height = 0, stretch = 0;
    if (seconds < first) stretch = -0.2 * Ease::quadOut(seconds / first);
    if (seconds >= last) {
        const double rest = (seconds - last) / (WALK - last);
        // One and a half swings that die away, from -0.2, where the last hop ends, to 0.
        stretch = -0.2 * std::cos(3 * pi * rest) * (1 - rest) * (1 - rest);
    }
    for (const auto& hop : HOPS) {
        if (seconds < hop.begin || seconds >= hop.end) continue;
        const double part = (seconds - hop.begin) / (hop.end - hop.begin);
        // A parabola that is 0 at take-off and landing: a quarter into the first hop the height is
        // 20 * 4 * 0.25 * 0.75 = 15. The stretch goes from -0.2 up to 0.12 and back, so the hops
        // join without a jolt.
        height = hop.height * 4 * part * (1 - part);
        stretch = -0.2 + 0.32 * std::sqrt(std::sin(pi * part));
    }
    const double way = Ease::quintInOut(seconds / WALK), aside = 4 * way * (1 - way);
    shadow->x = image->x = detour.x * aside;
    shadow->y = detour.y * aside;
    shadow->setScale(1 - height / 100);
    image->y = shadow->y - height * BitmapDataUtil::SCALE;
    image->scaleX = 1 - stretch * 0.7;
    image->scaleY = 1 + stretch;
    image->rotation = lean * height / 40;
}

void MobileLevelUserPicView::destroy() {
    if (hasEnded()) return;
    sprite->destroy();
    BasicLevelPic::destroy();
}

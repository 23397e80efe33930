/*
 * Small movements shared by the displays around the board. Swell, popIn and sparkle are mere
 * decoration and do nothing without a window. RiseAndFade runs in any case, because it also
 * destroys its object at the end.
 */
#include "game/level/display/LevelDataMotion.h"

#include <numbers>

#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"
#include "runtime/core/Random.h"

void LevelDataMotion::swell(const Ref<DisplayObject>& object, double size) {
    if (!Texture::needsPixels) return;
    // Stops a swell that is still going on, so that two don't pull at the scale together. The
    // object comes to rest at scale 1, whatever it had before.
    stopTweens(*object);
    tween(object, 0.1).to(Prop::scale, size).then({object, [object = object.get()] {
                                                       tween(refTo(object), 0.5).to(Prop::scale, 1).ease(Ease::elasticOut);
                                                   }});
}

void LevelDataMotion::popIn(DisplayObject& object, double delay) {
    if (!Texture::needsPixels) return;
    setPivot(object, 0.5, 0.5);
    // The scale at the time of the call is the one it grows to, so it has to be set beforehand.
    // The pivot is moved first, as at scale 0 the middle could no longer be located.
    const double scale = object.scaleX;
    object.setScale(0);
    tween(refTo(&object), 0.6).delay(delay).to(Prop::scale, scale).ease(Ease::springOut);
}

void LevelDataMotion::setPivot(DisplayObject& object, double across, double down) {
    const Rect box = object.contents();
    // The new place is worked out with the old pivot, so the object doesn't jump. Unscaled at x 20
    // with pivot 0, a box 100 wide gets pivot 50 and x 70.
    const Point pivot{box.x + box.width * across, box.y + box.height * down}, place = object.matrix() * pivot;
    object.pivotX = pivot.x;
    object.pivotY = pivot.y;
    object.x = place.x;
    object.y = place.y;
}

void LevelDataMotion::riseAndFade(const Ref<DisplayObject>& object, double height) {
    tween(object, 1).to(Prop::y, object->y - height).ease(Ease::linear);
    // Both tweens last a second; the object is gone after this one.
    tween(object, 1).to(Prop::alpha, 0).ease(Ease::quintIn).then({object, &DisplayObject::destroy});
}

void LevelDataMotion::sparkle(Container& layer, Point from, double size) {
    if (!Texture::needsPixels) return;
    constexpr int STARS = 9;
    auto& random = Random::looks();
    for (int i = 0; i < STARS; i++) {
        const auto star = LevelDataArt::getImage("mcParticleStarMini");
        star->pivotX = star->texture->width / 2;
        star->pivotY = star->texture->height / 2;
        star->x = from.x;
        star->y = from.y;
        // The root keeps big bursts from having clumsy stars: at size 4 they fly four times as far
        // but are only twice as large.
        star->setScale((0.8 + 0.7 * random.number()) * std::sqrt(size));
        star->touchable = false;
        layer.addChild(star);
        // Each star has its own slice of 40 degrees and a random direction within it, so the burst
        // is uneven but leaves no side empty.
        const double angle = 2 * std::numbers::pi * (i + random.number()) / STARS, seconds = 0.5 + 0.4 * random.number(),
                     way = (18 + 14 * random.number()) * size * LevelMaker::UI_SCALE_PCT;
        tween(star, seconds).to(Prop::x, from.x + way * std::cos(angle)).to(Prop::y, from.y + way * std::sin(angle)).ease(Ease::quintOut);
        tween(star, seconds).to(Prop::alpha, 0).to(Prop::rotation, random.number() * 3).ease(Ease::quintIn).then({star, &Image::destroy});
    }
}

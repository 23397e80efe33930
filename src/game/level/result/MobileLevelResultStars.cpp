/*
 * Lets the stars of a finished level fly one after another into three holes drawn in the result
 * window. The constructor hangs a container into the window, and build lays the holes first and
 * the stars over them. addStar sets up each flight, whose end calls onLanded with the star's
 * order, counted from 0. That order is also the index into SLOTS and stars, so a level may have
 * three stars at most.
 */
#include "game/level/result/MobileLevelResultStars.h"

#include <array>
#include <numbers>

#include "base/config/LevelMode.h"
#include "engine/picture/ImageUtil.h"
#include "engine/sound/SoundController.h"
#include "game/level/display/LevelDataGold.h"
#include "game/level/display/LevelDataMotion.h"
#include "game/level/result/Coins.h"
#include "game/level/rules/LevelModel.h"
#include "meta/map/AssetController.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

struct Slot {
    Point middle;
    double degrees, size;
};
// Tilt in degrees and places before scaling: at a scale of 2 the middle hole lies at 456, 254 and
// is drawn at 2.5 times its size.
constexpr std::array<Slot, 3> SLOTS = {{{{116, 152}, -25, 1.05}, {{228, 127}, 0, 1.25}, {{340, 152}, 25, 1.05}}};

Ref<Image> makePicture(const char* name, const Slot& slot, double scale) {
    const auto image = make<Image>(AssetController::getInstance().getTexture(name));
    LevelDataMotion::setPivot(*image, 0.5, 0.5);
    image->x = slot.middle.x * scale;
    image->y = slot.middle.y * scale;
    image->rotation = slot.degrees * std::numbers::pi / 180;
    image->setScale(slot.size * scale);
    return image;
}

}

// Where the mode doesn't count on the map, initialStars equals amount, so no star passes the test
// in onLanded and no gold rises.
MobileLevelResultStars::MobileLevelResultStars(const Ref<Container>& window, const LevelModel& level, double scale)
    : scale(scale), amount(level.stars), initialStars(LevelMode::countsOnMap() ? level.initialStars : amount) {
    sprite->x = sprite->y = 10 * scale;
    sprite->touchable = false;
    window->addChild(sprite);
}

void MobileLevelResultStars::build() {
    for (const auto& slot : SLOTS) sprite->addChild(makePicture("StarHole.png", slot, scale));
    for (int order = 0; order < amount; order++) addStar(order);
    // There the gold flies to.
    UserInterfaceController::getInstance().show();
    // The third star lands at 0.1 + 2 * 0.5 + 0.5 = 1.6, which leaves its gold 2.4 before the bar
    // is restored.
    delayedCall(4, {this, &Popup::restoreBar});
}

void MobileLevelResultStars::addStar(int order) {
    const auto star = stars.emplace_back(makePicture("StarGold.png", SLOTS[size_t(order)], scale));
    sprite->addChild(star);
    const Point place{star->x, star->y};
    const double size = star->scaleX;
    // Width and height are read before the star is doubled. Its pivot is the middle, so at twice
    // the size its edges just reach the container's corner.
    star->x = -star->width();
    star->y = -star->height();
    star->alpha = 0;
    star->setScale(2 * size);
    // A flight lasts as long as the gap between two starts: star 0 lands at 0.6, just when star 1
    // leaves.
    tween(star, 0.5)
        .delay(0.1 + 0.5 * order)
        .to(Prop::x, place.x)
        .to(Prop::y, place.y)
        .to(Prop::alpha, 1)
        .to(Prop::scale, size)
        .ease(Ease::quintIn)
        .then({this, [=, this] { onLanded(order); }});
}

void MobileLevelResultStars::onLanded(int order) {
    SoundController::getInstance().playSoundFX(Text::join("sStar", order + 1));
    const auto& star = stars[size_t(order)];
    const double size = star->scaleX;
    star->setScale(0.75 * size);  // pressed into its hole
    tween(star, 0.6).to(Prop::scale, size).ease(Ease::springOut);
    // With one star from before and three now, orders 1 and 2 bring gold and order 0 doesn't.
    if (order >= initialStars) {
        LevelDataGold::createGold(star.get(), Coins::getStarBonusByOrder(order));
        LevelDataMotion::sparkle(*sprite, {star->x, star->y}, 2.2);
    }
    const auto shine = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcGoldStarShine"), 0.9 * scale);
    LevelDataMotion::setPivot(*shine, 0.5, 0.5);
    shine->x = star->x;
    shine->y = star->y;
    shine->alpha = 0;
    // Index 0 puts the shine behind the holes and all stars. A full linear turn ends where it
    // began, so the repeat shows no jump.
    sprite->addChildAt(shine, 0);
    tween(shine, 0.3).to(Prop::alpha, 0.7);
    tween(shine, 5).to(Prop::rotation, 2 * std::numbers::pi).ease(Ease::linear).repeat();
}

void MobileLevelResultStars::destroy() {
    sprite->destroy();
    end();
}

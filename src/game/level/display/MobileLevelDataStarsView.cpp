/*
 * Fills a bar with the player's share of the points and lights the stars on it as the fill passes
 * them. refreshMaskScale() only starts a tween; its steps call lightStars(), which compares the
 * fill with the place of the next star and hands every star reached to light(). The counter
 * `total` never goes down, so a star lights once, from left to right, even if a later share is
 * smaller.
 */
#include "game/level/display/MobileLevelDataStarsView.h"

#include <array>

#include "engine/sound/SoundController.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"
#include "game/level/display/LevelDataMotion.h"
#include "runtime/time/Calls.h"

namespace {

constexpr std::array STARS = {0.5, 0.7, 0.9}, BOSS_STARS = {0.5, 0.75, 1.0};  // where on the bar

// The call belongs to the sound controller and captures nothing of the view, so it does not depend
// on how long the view lives.
void playLater(double seconds, const char* sound) {
    auto& controller = SoundController::getInstance();
    delayedCall(seconds, {&controller, [&controller, sound] { controller.playSoundFX(sound); }});
}

}

MobileLevelDataStarsView::MobileLevelDataStarsView(bool isBoss)
    : isBoss(isBoss),
      frame(LevelDataArt::getImage("mcMobileLevelDataStars")),
      bar(make<LevelDataBar>(*LevelDataArt::getTexture("mcMobileLevelDataStarsGoldBar"))) {
    const double scale = LevelMaker::UI_SCALE_PCT;
    sprite->visible = !isBoss;
    sprite->addChild(frame);
    LevelDataArt::place(*bar, 3 * scale, 17 * scale);
    sprite->addChild(bar);
    for (const double place : STARS) {
        const auto star = LevelDataArt::getImage("mcMobileLevelDataStar");
        star->pivotX = star->pivotY = 13 * scale;
        LevelDataArt::place(*star, bar->x + bar->width() * place, 14 * scale);
        sprite->addChild(star);
        stars.push_back(star);
    }
}

void MobileLevelDataStarsView::refreshMaskScale(double share) {
    // An earlier tween would otherwise go on pulling the bar towards its old share.
    stopTweens(*bar);
    tween(bar, 1).to(Prop::value, share).ease(Ease::quintInOut).each({this, &MobileLevelDataStarsView::lightStars});
}

void MobileLevelDataStarsView::lightStars() {
    // On an ordinary level a step that finds the bar at 0.72 with nothing lit lights two stars at
    // once, those at 0.5 and 0.7. The tolerance lets a fill that ends a rounding error short of a
    // place still count.
    const auto& places = isBoss ? BOSS_STARS : STARS;
    while (total < stars.size() && bar->filled >= places[total] - 1e-6) light(total++);
}

void MobileLevelDataStarsView::light(size_t i) {
    playLater(0.2, "sEarnStar");
    if (i == 2) playLater(0.5, "s3Stars");
    const auto gold = LevelDataArt::getImage("mcMobileLevelDataStarGold");
    gold->pivotX = stars[i]->pivotX;
    gold->pivotY = stars[i]->pivotY;
    // The gold star starts one star's size up and to the left of its grey one and flies onto it.
    gold->x = stars[i]->x - stars[i]->width();
    gold->y = stars[i]->y - stars[i]->height();
    gold->alpha = 0;
    sprite->addChild(gold);
    tween(gold, 0.5)
        .to(Prop::x, stars[i]->x)
        .to(Prop::y, stars[i]->y)
        .to(Prop::alpha, 1)
        .ease(Ease::quintIn)
        .then({this, [this, gold] {
                   LevelDataMotion::swell(gold, 1.7);
                   LevelDataMotion::sparkle(*sprite, {gold->x, gold->y});
               }});
}

void MobileLevelDataStarsView::destroy() {
    sprite->destroy();
    end();
}

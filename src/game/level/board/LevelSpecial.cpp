/*
 * Sends a turning star along a curve from one point to another, with a trail behind it and a burst
 * in the given colour where it lands. The sound comes even when no pixels are needed; the rest is
 * skipped then.
 */
#include "game/level/board/LevelSpecial.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/CurvedPath.h"
#include "game/level/board/effect/PieceParticles.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Random.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void LevelSpecial::show(Point from, Point to, PieceModel::Color color) {
    SoundController::getInstance().playSoundFX("sRankingAnim");
    if (!Texture::needsPixels) return;
    const double scale = StageUtil::STAGE_WIDTH / 480.0;
    auto& picture = TextureData::dTexture["level_special"];
    if (!picture) picture = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcLevelSpecial"), scale)->texture;
    const auto star = make<Image>(picture);
    star->touchable = false;
    // With the pivot in its middle the star turns on the spot, and its x and y, which the path
    // sets and the trail reads, are its centre.
    star->pivotX = picture->width / 2;
    star->pivotY = picture->height / 2;
    Popup::addBeneath(*GpuGlobal::FRONT, star);

    auto& random = Random::looks();
    // 20 to 40 units above or below the target's height, so the curve differs from time to time.
    const double aside = (20 + random.below(21)) * (random.below(2) ? 1 : -1);
    const auto path = make<CurvedPath>(star, from, Point{(from.x + to.x) / 2, to.y + aside * scale}, to);
    // Puts the star at its start before the tween first moves it.
    path->set(Prop::value, 0);
    tween(star, SECONDS).to(Prop::rotation, 4).ease(Ease::linear);
    tween(path, SECONDS)
        .to(Prop::value, 1)
        .ease(Ease::linear)
        .each({star,
               [star = star.get()] {
                   PieceParticles::getInstance().trail({star->x, star->y});
               }})
        .then({star, [=, star = star.get()] {
                   PieceParticles::getInstance().celebrate(to, color);
                   star->destroy();
               }});
}

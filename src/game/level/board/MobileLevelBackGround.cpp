/*
 * Keeps one picture behind the board, held in a reference that the functions below share and test
 * before use. When create() picks the texture, the daily challenge and the side modes come before
 * the section; the picture is then scaled by the height of the stage and centred.
 */
#include "game/level/board/MobileLevelBackGround.h"

#include "base/config/LevelMode.h"
#include "engine/picture/TextureUtil.h"
#include "engine/resource/ResourceManager.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/AssetController.h"
#include "meta/map/section/SectionManager.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "runtime/core/Random.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"
#include "runtime/vector/Clip.h"

namespace {

Ref<Image> image;

Ref<Texture> getPicture(int section) {
    if (LevelMode::is(LevelMode::daily)) return AssetController::getInstance().manager.getTexture(DailyChallengeController::BACKGROUND);
    const auto movie = SideModes::getBackgroundMovie(LevelController::getInstance().model.getCurrentLevelModel().get());
    if (const auto clip = ResourceManager::getInstance().getDisplayObjectFromResource(movie, "background"))
        return TextureUtil::getTextureWithScale(*clip, 1);
    auto& sections = SectionManager::getInstance();
    const auto picture = sections.getGameTexture(section);
    // A section without a picture borrows that of a random one. The result may still be null, and
    // create() then shows nothing.
    return picture ? picture : sections.getGameTexture(1 + Random::looks().below(20));
}

}

void MobileLevelBackGround::create(int sectionId) {
    // Comes before both early returns, so that the old picture goes even where no new one follows.
    destroy();
    if (!Texture::needsPixels) return;
    const auto picture = getPicture(sectionId);
    if (!picture) return;
    image = make<Image>(picture);
    image->touchable = false;
    image->setScale(StageUtil::STAGE_HEIGHT / 640.0);
    // A picture wider than the stage hangs over alike on both sides: 1000 on a stage of 480 gives
    // 240 - 500 = -260.
    image->x = (StageUtil::STAGE_WIDTH >> 1) - (int(image->width()) >> 1);
    image->y = (StageUtil::STAGE_HEIGHT >> 1) - (int(image->height()) >> 1);
    GpuGlobal::CONTAINER->addChild(image);
}

void MobileLevelBackGround::addImageOverBG(const Ref<DisplayObject>& object) {
    if (image) GpuGlobal::CONTAINER->addChildAt(object, size_t(getImageIndex() + 1));
}

int MobileLevelBackGround::getImageIndex() { return image ? GpuGlobal::CONTAINER->indexOf(*image) : 0; }

void MobileLevelBackGround::hide() {
    if (image) image->visible = false;
}

void MobileLevelBackGround::destroy() {
    if (image) std::exchange(image, nullptr)->destroy();
}

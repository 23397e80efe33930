/*
 * Puts goo pictures at the bottom of the board's container. They come from a pool under one id,
 * and a list of those laid lets a single call clear both the list and the pool.
 */
#include "game/level/board/piece/PieceBlobImage.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/PoolController.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

constexpr char ID[] = "blob";

std::vector<Ref<DisplayObject>> laid;

}

Ref<DisplayObject> PieceBlobImage::add(Cell grid) {
    const double scale = LevelMaker::SCALE_PCT;
    const auto image = PoolController::getInstance().take(
        ID, [&] { return ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcGoo"), scale); });
    image->touchable = false;
    image->x = grid.x * LevelMaker::SCALE - 6 * scale + 5;
    image->y = grid.y * LevelMaker::SCALE - 6 * scale + 5;
    GpuGlobal::CONTAINER->addChildAt(image, 0);
    return laid.emplace_back(image);
}

void PieceBlobImage::destroy() {
    // The list is emptied before the first picture is destroyed, so a second call finds nothing
    // left in it.
    for (const auto& image : std::exchange(laid, {})) image->destroy();
    PoolController::getInstance().destroyObjects(ID);  // the next board may have another size
}

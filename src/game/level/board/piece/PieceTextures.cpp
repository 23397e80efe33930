/*
 * Looks up pictures in the gameplay atlas and makes an empty tile where one is missing, so callers
 * get a texture in any case.
 */
#include "game/level/board/piece/PieceTextures.h"

#include "game/level/board/piece/MobilePieceTextureUtil.h"
#include "meta/map/AssetController.h"
#include "runtime/core/Log.h"

namespace {

constexpr double TILE_SIZE = 44;

}

Ref<Texture> PieceTextures::get(std::string_view name) {
    if (auto known = AssetController::getInstance().manager.getTexture(name)) return known;
    if (Texture::needsPixels) trace("[ART] pieces: no ", name);
    return std::make_shared<Texture>(TILE_SIZE * unit(), TILE_SIZE * unit());
}

std::vector<Ref<Texture>> PieceTextures::getAll(std::string_view prefix) {
    auto frames = AssetController::getInstance().manager.getTextures(prefix);
    if (frames.empty()) frames.push_back(get(prefix));
    return frames;
}

const Ref<Texture>& PieceTextures::frameAt(const std::vector<Ref<Texture>>& frames, double progress) {
    // With 5 frames, 0.5 gives 2.5 and so frame 2; 1 gives 5, which is capped at 4. The series
    // must not be empty.
    return frames[std::min(size_t(progress * double(frames.size())), frames.size() - 1)];
}

double PieceTextures::unit() {
    static double known = 0;
    if (known > 0) return known;
    const auto base = AssetController::getInstance().manager.getTexture(MobilePieceTextureUtil::NORMAL);
    // Only a size that was found is kept; before the atlas has the tile the answer is 1.
    return base ? known = base->width / TILE_SIZE : 1;
}

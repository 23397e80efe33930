/*
 * Places frogs on the board and makes them jump between letter tiles. After a short delay
 * createFrogs fades them in, and refreshFrogs then waits for the board to come to rest before each
 * round of jumps. A frog's cell changes at the start of its jump while its picture follows for two
 * seconds, so isFrogAt already answers for the landing tile. Pictures are placed in the
 * coordinates around the grid's layer until backToGrid moves them into it.
 */
#include "game/level/board/PieceFrogController.h"

#include "data/LevelData.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/picture/TextureUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/CurvedPath.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/board/PieceFireworksUtil.h"
#include "game/level/board/PieceTextures.h"
#include "runtime/core/Random.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

// At rest, and in the air.
const std::vector<Ref<Texture>>& getFrames() {
    // Made on the first call and kept for all later frogs. Without textures a single frame stands
    // in for the clip.
    static const auto frames = Texture::wanted
                                   ? TextureUtil::getTexturesFromMC(*ClipLibrary::app().create("mcPieceFrog"), LevelData::SCALE_GRID / 35.0)
                                   : std::vector{PieceTextures::get("frog")};
    return frames;
}

}

void PieceFrogController::build() { delayedCall(0.1, {this, &PieceFrogController::createFrogs}); }

void PieceFrogController::destroy() {
    for (const auto& frog : vFrogs) frog.picture->destroy();
    end();
}

void PieceFrogController::createFrogs() {
    auto& random = Random::rules();
    for (int i = 0; i < view.model->frogs; i++) {
        // The first cell may be any on the board, with no regard to getValidPositions. The refresh
        // at the end sends the frogs on to valid tiles.
        Frog frog{{random.below(view.model->col), random.below(view.model->row)}, make<MovieClip>(getFrames(), 10), nullptr};
        frog.picture->stop();
        frog.picture->touchable = false;
        const auto [x, y] = getPosition(frog);
        frog.picture->x = x;
        frog.picture->y = y;
        frog.picture->alpha = 0;
        tween(frog.picture, 1).to(Prop::alpha, 1).ease(Ease::quintOut);
        vFrogs.push_back(frog);
    }
    refreshFrogs();
}

bool PieceFrogController::isFrogAt(Cell grid) const {
    return std::any_of(vFrogs.begin(), vFrogs.end(), [&](auto& frog) { return frog.currentGrid == grid; });
}

// Where a frog can jump to: tiles that one could play with, and no frog.
std::vector<Cell> PieceFrogController::getValidPositions() const {
    std::vector<Cell> valid;
    for (const auto& piece : view.levelPieces->vPieces()) {
        const Cell grid = piece->grid();
        if (!piece->isLetter() || piece->isUnderMoss() || isFrogAt(grid)) continue;
        const auto& code = view.model->getCell(grid).code;
        if (code != "x" && code.find('v') == code.npos) valid.push_back(grid);
    }
    return valid;
}

// Asks again every 0.1 seconds while pieces move or a rocket is active. Several calls may wait at
// once; the first to get through closes the gate for a second, and those arriving meanwhile are
// dropped, not put off.
void PieceFrogController::refreshFrogs(bool shouldJump) {
    if (vFrogs.empty()) return;
    if (view.hasPiecesMoving() || PieceFireworksUtil::isActive()) {
        delayedCall(0.1, {this, [this, shouldJump] { refreshFrogs(shouldJump); }});
        return;
    }
    if (!canRefreshEvents) return;
    canRefreshEvents = false;
    delayedCall(1, {this, [this] { canRefreshEvents = true; }});
    for (auto& frog : vFrogs) GpuGlobal::CONTAINER->addChild(frog.picture);
    if (!shouldJump) return;

    for (auto& frog : vFrogs) jump(frog);
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    // The two seconds match the tween in jump. Change both together, or the unlocking comes before
    // the landing or long after it.
    delayedCall(2, {this, [] { EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK)); }});
}

// Centres the picture across the tile and sets its lower edge on the tile's. With a tile of 44 and
// a picture 30 wide and 60 high, it starts 7 to the right and 16 above the tile's corner.
Point PieceFrogController::getPosition(const Frog& frog) const {
    const auto& layer = *view.grid->sprite;
    const double scale = LevelMaker::SCALE_PCT, tile = LevelMaker::SCALE;
    const double x = layer.x + 15 * scale + frog.currentGrid.x * tile + (tile - frog.picture->width()) / 2;
    const double y = layer.y + 7 * scale + frog.currentGrid.y * tile - (frog.picture->height() - tile);
    return {std::trunc(x), std::trunc(y)};
}

// The frog's own tile is not valid, as it sits there, so a jump leads elsewhere. Frogs jump one
// after another, so the next one sees the tile just taken as occupied and the one just left as
// free. With no valid tile it stays put.
void PieceFrogController::jump(Frog& frog) {
    const auto valid = getValidPositions();
    if (valid.empty()) return;
    frog.currentGrid = valid[size_t(Random::rules().below(int(valid.size())))];
    const auto& picture = frog.picture;
    const Point from{picture->x, picture->y}, to = getPosition(frog);
    // Halfway across and two tiles above the landing. From (100, 200) to (145, 100) with a tile of
    // 44 this is (122, 12).
    const Point top{from.x + std::trunc((to.x - from.x) / 2), to.y - 2 * LevelMaker::SCALE};
    // An unfinished jump must stop first, or two paths would move the same picture.
    if (frog.path) stopTweens(*frog.path);
    frog.path = make<CurvedPath>(picture, from, top, to);
    picture->setOnClock(true);
    picture->play();
    tween(frog.path, 2).to(Prop::value, 1).ease(Ease::quintInOut).then({picture, [picture = picture.get()] {
                                                                            picture->stop();
                                                                            picture->setOnClock(false);
                                                                        }});
}

void PieceFrogController::backToGrid() {
    auto& layer = view.grid->sprite;
    for (const auto& frog : vFrogs) {
        // getPosition added the layer's offset; it comes off here so that the picture does not
        // shift on changing parents. A second call would take it off again.
        frog.picture->x -= layer->x;
        frog.picture->y -= layer->y;
        layer->addChild(frog.picture);
    }
}

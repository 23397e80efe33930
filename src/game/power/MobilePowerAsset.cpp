#include "game/power/MobilePowerAsset.h"

#include "base/config/LevelData.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/power/PowersController.h"
#include "game/power/SpecialPiecePower.h"
#include "runtime/core/Random.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

LevelView& board() { return *LevelController::getInstance().view; }

// In the units of its drawing: what it turns about, and where it meets the tile; how far it turns from its first picture to its second.
struct Tool {
    const char* name;
    Point grip, head;
    double swing;
};
constexpr Tool HAMMER_TOOL = {"mcHammer", {47, 56}, {20, 34}, -1.08}, WAND_TOOL = {"mcWand", {29, 37}, {24, 19}, -0.7};

Ref<Image> draw(const char* name, int frame, double scale) {
    const auto clip = ClipLibrary::app().create(name);
    if (clip->hasChild("$icon")) {
        clip->clip("$icon").goToAndStop(frame);
    } else {
        clip->goToAndStop(frame);
    }
    const auto image = ImageUtil::getImageAndAplyScaleToDisplay(*clip, scale);
    image->touchable = false;
    return image;
}

}

MobilePowerAsset::MobilePowerAsset(std::string_view power)
    : isWand(power == PowerNames::SPECIAL_PIECE),
      frame(draw("mcGridSelect", 1, LevelMaker::SCALE_PCT)),
      arrow(draw("mcPowerHammer", isWand ? 2 : 1, LevelMaker::SCALE_PCT)) {}

void MobilePowerAsset::build() {
    sprite->touchable = false;
    sprite->addChild(frame);
    sprite->addChild(arrow);
    frame->x = frame->y = (MobilePieceView::size() - frame->width()) / 2;
    arrow->x = (MobilePieceView::size() - arrow->width()) / 2;
    arrow->y = -arrow->height() - 11;
    tween(arrow, 0.5).to(Prop::y, arrow->y + 10).repeat().yoyo();
    GpuGlobal::CONTAINER->onTouch.add({this, &MobilePowerAsset::onTouch});
    if (auto* const start = findStart()) moveTo(start->grid());
}

bool MobilePowerAsset::canAimAt(const PieceView& piece) const { return isWand ? SpecialPiecePower::canChange(piece) : !piece.isHat(); }

// Any; on the level that teaches boxes a box, if there is one.
PieceView* MobilePowerAsset::findStart() const {
    std::vector<PieceView*> all, boxes;
    for (const auto& tile : board().levelPieces->vPieces()) {
        if (!canAimAt(*tile)) continue;
        all.push_back(tile.get());
        if (tile->isBox()) boxes.push_back(tile.get());
    }
    const int maxLevel = UserDataController::getInstance().model.maxLevel;
    auto* const first = board().levelPieces->at({0, 2});
    if (maxLevel == 62 && first && canAimAt(*first)) return first;
    const auto& wanted = maxLevel == 21 && !boxes.empty() ? boxes : all;
    return wanted.empty() ? nullptr : wanted[size_t(Random::looks().below(int(wanted.size())))];
}

void MobilePowerAsset::onTouch(const Touch& touch) {
    auto* const tile = board().grid->getPieceUnder(touch);
    const bool isDown = touch.phase == Touch::began || touch.phase == Touch::moved;
    whiten(isDown ? tile : nullptr);
    if (touch.phase == Touch::ended && tile && canAimAt(*tile)) moveTo(tile->grid());
}

// What the finger lies on is white, so that one sees what it will choose.
void MobilePowerAsset::whiten(PieceView* tile) {
    if (touched) std::exchange(touched, nullptr)->isWhite = false;
    if (!tile || !canAimAt(*tile) || !(tile->isLetter() || tile->isBreakeableBox())) return;
    touched = refTo(&MobilePieceView::of(*tile));
    touched->isWhite = true;
}

void MobilePowerAsset::moveTo(Cell cell) {
    pointToActive = cell;
    refresh();
    const auto [x, y] = board().grid->sprite->toGlobal(MobilePieceView::getPosition(cell));
    sprite->x = x;
    sprite->y = y;
    sprite->setScale(board().grid->sprite->scaleX);  // the mouse interface has a smaller one
    GpuGlobal::CONTAINER->addChild(sprite);
}

void MobilePowerAsset::refresh() {
    if (auto* const tile = board().levelPieces->at(pointToActive); tile != piece.get()) mark(tile);
}

// Shows whom it will blast.
void MobilePowerAsset::mark(PieceView* tile) {
    for (const auto& other : board().levelPieces->vPieces()) other->markToExplode(false);
    piece = tile ? refTo(tile) : nullptr;
    if (tile && (tile->isSpecial() || isWand))
        tile->checkSpecialExplosion(true, isWand ? PieceModel::Color::green : PieceModel::Color::none);
}

void MobilePowerAsset::execute() {
    GpuGlobal::CONTAINER->onTouch.remove({this, &MobilePowerAsset::onTouch});
    whiten(nullptr);
    sprite->removeChildren();
    stopTweens(*arrow);

    const auto& [name, grip, head, swing] = isWand ? WAND_TOOL : HAMMER_TOOL;
    const double scale = LevelData::SCALE_GRID / 35.0;
    const auto raised = draw(name, 1, scale), struck = draw(name, 2, scale);
    for (const auto& tool : {raised, struck}) {
        tool->pivotX = grip.x * scale;
        tool->pivotY = grip.y * scale;
        tool->x = MobilePieceView::size() / 2 + (grip.x - head.x) * scale;
        tool->y = MobilePieceView::size() / 2 + (grip.y - head.y) * scale;
    }
    if (sprite->x > 0.7 * StageUtil::STAGE_WIDTH) {  // it comes from the side where there is room
        sprite->x += MobilePieceView::size();
        sprite->scaleX = -1;
    }
    sprite->addChild(raised);
    raised->setScale(0.5);
    tween(raised, 0.3).to(Prop::scale, 1).ease(Ease::quintOut);
    tween(raised, 0.4).to(Prop::rotation, 0.5);
    tween(raised, 0.2).delay(0.4).to(Prop::rotation, swing).ease(Ease::quintIn);
    delayedCall(0.6, {this, [=, this] {
                          raised->destroy();
                          sprite->addChild(struck);
                          strike();
                      }});
}

void MobilePowerAsset::strike() {
    hasStruck = true;
    PowersController::getInstance().executeSelectedPower(board().levelPieces->at(pointToActive));
}

void MobilePowerAsset::destroy() {
    if (hasEnded()) return;
    if (BasicPower::board()) mark(nullptr);
    whiten(nullptr);
    GpuGlobal::CONTAINER->onTouch.remove({this, &MobilePowerAsset::onTouch});
    // The tool lies on its tile until that breaks.
    tween(sprite, 0.15).delay(hasStruck ? 0.15 : 0).to(Prop::alpha, 0).then({sprite, &Container::destroy});
    end();
}

/*
 * Shows where a hammer or wand will strike, lets the finger move that mark, and plays the blow.
 * build listens for touches and picks a first target; onTouch keeps the tile under the finger in
 * touched and hands it to aimAt when the finger lifts. follow puts the sprite over the target and
 * renews the blast marks, so it has to run again whenever tiles move. execute swings the tool,
 * after which strike passes the target to PowersController. destroy removes marks and listener
 * before the picture fades.
 */
#include "game/power/MobilePowerAsset.h"

#include <cmath>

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

// Needs a level on show; destroy therefore asks BasicPower::board() before it calls unmark.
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
    // Some clips keep their pictures in a child named $icon, others in their own frames.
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

// The arrow's picture depends on isWand, which therefore has to be declared before arrow in the
// class.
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
    // The arrow's lower edge is 11 above the tile and the tween brings it down by 10, so it never
    // touches the tile.
    arrow->y = -arrow->height() - 11;
    tween(arrow, 0.5).to(Prop::y, arrow->y + 10).repeat().yoyo();
    GpuGlobal::CONTAINER->onTouch.add({this, &MobilePowerAsset::onTouch});
    aimAt(findStart());
}

bool MobilePowerAsset::hasTarget() const { return target && target->board; }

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
    // At highest level 62 the tile in column 0, row 2 is preferred to a random one, provided that
    // the tool may aim at it.
    auto* const first = board().levelPieces->at({0, 2});
    if (maxLevel == 62 && first && canAimAt(*first)) return first;
    const auto& wanted = maxLevel == 21 && !boxes.empty() ? boxes : all;
    return wanted.empty() ? nullptr : wanted[size_t(Random::looks().below(int(wanted.size())))];
}

// The finger chooses the tile that it comes down on, also when that falls away from under it, or another that it slides to.
void MobilePowerAsset::onTouch(const Touch& touch) {
    const bool isDown = touch.phase == Touch::began || touch.phase == Touch::moved || touch.phase == Touch::ended;
    if (!isDown || !PowersController::getInstance().canAim()) return touchTile(nullptr);
    // The tile is looked up again only after the finger has gone more than a quarter of a tile
    // from the last lookup. With tiles 40 wide, a shift of 10 keeps the old choice and 11 looks
    // anew. A resting finger thus keeps its tile while the board falls.
    const double way = std::hypot(touch.point.x - finger.x, touch.point.y - finger.y);
    if (touch.phase == Touch::began || way > MobilePieceView::size() / 4) {
        finger = touch.point;
        touchTile(board().grid->getPieceUnder(touch));
    }
    if (touch.phase != Touch::ended) return;
    // Must come before touchTile(nullptr), which lets go of touched. If the finger lifts over
    // nothing suitable, the earlier target stays.
    if (touched) aimAt(touched.get());
    touchTile(nullptr);
}

// What the finger lies on is white, so that one sees what it will choose.
void MobilePowerAsset::touchTile(PieceView* tile) {
    if (touched) std::exchange(touched, nullptr)->isWhite = false;
    if (!tile || !canAimAt(*tile)) return;
    touched = refTo(&MobilePieceView::of(*tile));
    touched->isWhite = tile->isLetter() || tile->isBreakeableBox();
}

void MobilePowerAsset::aimAt(PieceView* tile) {
    target = tile ? refTo(&MobilePieceView::of(*tile)) : nullptr;
    GpuGlobal::CONTAINER->addChild(sprite);
    follow();
}

// Also shows whom it will blast.
void MobilePowerAsset::follow() {
    // Old marks go first, since the target may have moved, changed or left since the last call.
    unmark();
    sprite->visible = hasTarget();
    if (!hasTarget()) return;
    // The wand's tile has no colour yet, so its blast is shown as green; the hammer shows one only
    // for a tile that is already coloured.
    if (target->isSpecial() || isWand) target->checkSpecialExplosion(true, isWand ? PieceModel::Color::green : PieceModel::Color::none);
    const auto& layer = *board().grid->sprite;
    const double top = MobilePieceView::getPosition({0, 0}).y;  // new tiles come from above it, where they aren't seen
    // The sprite hangs in the global container and not in the grid's layer, hence the conversion.
    const auto [x, y] = layer.toGlobal({target->sprite->x, std::max(target->sprite->y, top)});
    sprite->x = x;
    sprite->y = y;
    sprite->setScale(layer.scaleX);  // the mouse interface has a smaller one
}

void MobilePowerAsset::unmark() {
    for (const auto& piece : board().levelPieces->vPieces()) piece->markToExplode(false);
}

void MobilePowerAsset::execute() {
    touchTile(nullptr);
    sprite->removeChildren();
    // The arrow's bobbing repeats, so it has to be stopped once the arrow is gone.
    stopTweens(*arrow);

    const auto& [name, grip, head, swing] = isWand ? WAND_TOOL : HAMMER_TOOL;
    const double scale = LevelData::SCALE_GRID / 35.0;
    const auto raised = draw(name, 1, scale), struck = draw(name, 2, scale);
    for (const auto& tool : {raised, struck}) {
        // The tool turns about its grip, placed so that the head meets the middle of the tile. For
        // the hammer the grip is 47 - 20 = 27 units to the right of the middle and 56 - 34 = 22
        // below it.
        tool->pivotX = grip.x * scale;
        tool->pivotY = grip.y * scale;
        tool->x = MobilePieceView::size() / 2 + (grip.x - head.x) * scale;
        tool->y = MobilePieceView::size() / 2 + (grip.y - head.y) * scale;
    }
    const auto hand = make<Container>();
    if (sprite->x > 0.7 * StageUtil::STAGE_WIDTH) {  // it comes from the side where there is room
        // Mirroring turns x into size - x, so the middle of the tile, and with it the head, stays
        // in place.
        hand->x = MobilePieceView::size();
        hand->scaleX = -1;
    }
    sprite->addChild(hand);
    hand->addChild(raised);
    raised->setScale(0.5);
    tween(raised, 0.3).to(Prop::scale, 1).ease(Ease::quintOut);
    tween(raised, 0.4).to(Prop::rotation, 0.5);
    // The tool leans back for 0.4 s, then swings for 0.2 s. At 0.6 s the second picture, drawn in
    // the struck position, replaces it without a rotation of its own.
    tween(raised, 0.2).delay(0.4).to(Prop::rotation, swing).ease(Ease::quintIn);
    delayedCall(0.6, {this, [=, this] {
                          raised->destroy();
                          hand->addChild(struck);
                          strike();
                      }});
}

void MobilePowerAsset::strike() {
    hasStruck = true;
    // The tile may have left the board during the swing, so the target is tested again and may be
    // passed as null.
    PowersController::getInstance().executeSelectedPower(hasTarget() ? target.get() : nullptr);
}

void MobilePowerAsset::destroy() {
    if (hasEnded()) return;
    if (BasicPower::board()) unmark();
    touchTile(nullptr);
    GpuGlobal::CONTAINER->onTouch.remove({this, &MobilePowerAsset::onTouch});
    // The tool lies on its tile until that breaks.
    tween(sprite, 0.15).delay(hasStruck ? 0.15 : 0).to(Prop::alpha, 0).then({sprite, &Container::destroy});
    // This object ends at once, while its sprite lives on until the fade is over, at most 0.3 s,
    // and is then destroyed by the tween.
    end();
}

#include "game/power/SwitchPower.h"

#include "engine/picture/ImageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

bool SwitchPower::accepts(const PieceView& piece) const {
    return board() && piece.isLetter() && board()->model->getStationaryObstaclesByGrid(piece.grid()).empty();
}

bool SwitchPower::canBeUsed() const {
    if (!board()) return false;
    const auto& pieces = board()->levelPieces->vPieces();
    return std::any_of(pieces.begin(), pieces.end(), [this](auto& piece) { return accepts(*piece); });
}

void SwitchPower::aim() { GpuGlobal::CONTAINER->onTouch.add({this, &SwitchPower::onTouch}); }

void SwitchPower::onTouch(const Touch& touch) {
    auto* const piece = touch.phase == Touch::began && board() ? board()->grid->getPieceUnder(touch) : nullptr;
    if (!piece || !accepts(*piece)) return;
    for (const auto& pick : picks) {
        if (pick.piece.get() == piece) return;
    }
    if (!picks[0].piece) return mark(picks[0], *piece);
    if (!picks[1].piece) return mark(picks[1], *piece);
    mark(picks[std::exchange(movesSecond, !movesSecond)], *piece);
}

void SwitchPower::mark(Pick& pick, PieceView& piece) {
    pick.piece = refTo(&piece);
    if (!pick.marker) {
        pick.marker = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcGridSelect"), LevelMaker::SCALE_PCT);
        pick.marker->touchable = false;
    }
    const auto place = MobilePieceView::getPosition(piece.grid());
    pick.marker->x = place.x;
    pick.marker->y = place.y;
    board()->grid->sprite->addChild(pick.marker);
}

bool SwitchPower::execute(PieceView*) {
    if (!board() || !hasBoth()) return false;
    const auto first = picks[0].piece, second = picks[1].piece;
    cancel();
    const Cell from = first->grid(), to = second->grid();
    first->setGrid(to);
    second->setGrid(from);
    for (const auto& piece : {first, second}) {
        const auto place = MobilePieceView::getPosition(piece->grid());
        tween(MobilePieceView::of(*piece).sprite, 1).to(Prop::x, place.x).to(Prop::y, place.y).ease(Ease::quintInOut);
    }
    return true;
}

void SwitchPower::cancel() {
    GpuGlobal::CONTAINER->onTouch.remove({this, &SwitchPower::onTouch});
    for (auto& pick : picks) {
        if (pick.marker) pick.marker->destroy();
        pick = {};
    }
}

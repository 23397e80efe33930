#include "game/power/SwitchPower.h"

#include "engine/picture/ImageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

bool SwitchPower::canMove(const PieceView* piece) {
    return piece && piece->isLetter() && board()->model->getStationaryObstaclesByGrid(piece->grid()).empty();
}

bool SwitchPower::canBeUsed() const {
    if (!board()) return false;
    const auto& pieces = board()->levelPieces->vPieces();
    return std::any_of(pieces.begin(), pieces.end(), [](auto& piece) { return canMove(piece.get()); });
}

void SwitchPower::aim() { GpuGlobal::CONTAINER->onTouch.add({this, &SwitchPower::onTouch}); }

void SwitchPower::onTouch(const Touch& touch) {
    auto* const piece = touch.phase == Touch::began && board() ? board()->grid->getPieceUnder(touch) : nullptr;
    if (!canMove(piece)) return;
    const Cell cell = piece->grid();
    if (cell == picks[0].cell || cell == picks[1].cell) return;
    if (!picks[0].marker) return mark(picks[0], cell);
    if (!picks[1].marker) return mark(picks[1], cell);
    mark(picks[std::exchange(movesSecond, !movesSecond)], cell);
}

void SwitchPower::mark(Pick& pick, Cell cell) {
    pick.cell = cell;
    if (!pick.marker) {
        pick.marker = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcGridSelect"), LevelMaker::SCALE_PCT);
        pick.marker->touchable = false;
    }
    const auto place = MobilePieceView::getPosition(cell);
    const double overhang = (pick.marker->width() - MobilePieceView::size()) / 2;
    pick.marker->x = place.x - overhang;
    pick.marker->y = place.y - overhang;
    board()->grid->sprite->addChild(pick.marker);
}

bool SwitchPower::execute(PieceView*) {
    if (!board() || !isAimed()) return false;
    const Cell from = picks[0].cell, to = picks[1].cell;
    auto *const first = board()->levelPieces->at(from), *const second = board()->levelPieces->at(to);
    if (!canMove(first) || !canMove(second)) return false;
    first->setGrid(to);
    second->setGrid(from);
    for (auto* const piece : {first, second}) MobilePieceView::of(*piece).tweenToGridPosition(Ease::quintInOut);
    return true;
}

void SwitchPower::createBlack() {
    if (black || !board()) return;
    black = make<Quad>(Stage::get().area, 0, 0.6);
    GpuGlobal::CONTAINER->addChildAt(black, size_t(GpuGlobal::CONTAINER->indexOf(*board()->grid->sprite)));
}

void SwitchPower::cancel() {
    if (black) std::exchange(black, nullptr)->destroy();
    GpuGlobal::CONTAINER->onTouch.remove({this, &SwitchPower::onTouch});
    for (auto& pick : picks) {
        if (pick.marker) pick.marker->destroy();
        pick = {};
    }
}

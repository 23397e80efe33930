#include "game/power/SwitchPower.h"

#include "engine/picture/ImageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/power/PowersController.h"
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
    const bool isPick = touch.phase == Touch::began && board() && PowersController::getInstance().canAim();
    auto* const piece = isPick ? board()->grid->getPieceUnder(touch) : nullptr;
    if (!canMove(piece) || piece == picks[0].tile.get() || piece == picks[1].tile.get()) return;
    auto& pick = nextPick();
    pick.tile = refTo(&MobilePieceView::of(*piece));
    if (!pick.marker) {
        pick.marker = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcGridSelect"), LevelMaker::SCALE_PCT);
        pick.marker->touchable = false;
    }
    board()->grid->sprite->addChild(pick.marker);
    follow();
}

SwitchPower::Pick& SwitchPower::nextPick() {
    for (auto& pick : picks) {
        if (!pick.tile) return pick;
    }
    return picks[std::exchange(movesSecond, !movesSecond)];
}

void SwitchPower::follow() {
    for (auto& pick : picks) {
        if (pick.tile && !pick.tile->board) pick.drop();  // something else has taken it
        if (!pick.tile) continue;
        const double overhang = (pick.marker->width() - MobilePieceView::size()) / 2;
        pick.marker->x = pick.tile->sprite->x - overhang;
        pick.marker->y = pick.tile->sprite->y - overhang;
    }
}

void SwitchPower::Pick::drop() {
    if (marker) marker->destroy();
    *this = {};
}

bool SwitchPower::execute(PieceView*) {
    if (!board() || !isAimed()) return false;
    auto &first = *picks[0].tile, &second = *picks[1].tile;
    if (!canMove(&first) || !canMove(&second)) return false;
    const Cell from = first.grid();
    first.setGrid(second.grid());
    second.setGrid(from);
    for (auto* const piece : {&first, &second}) piece->tweenToGridPosition(Ease::quintInOut);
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
    for (auto& pick : picks) pick.drop();
}

#include "game/level/board/MobileLevelGridView.h"

#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/BoardLayer.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelScaleUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobileLevelLines.h"
#include "game/level/board/PlayerUtil.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/power/HelpPower.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"

void MobileLevelGridView::build() {
    const auto frame = draw(*view.model);
    const double width = frame->width, height = frame->height;
    sprite->addChild(make<Image>(frame));
    sprite->addChild(make<BoardLayer>(view, &BoardLayer::paintGround));
    sprite->addChild(make<BoardLayer>(view, &MobileLevelLines::paintBand));
    sprite->clipRect = Rect{0, 0, width, height};  // new tiles wait above it, unseen
    sprite->x = (StageUtil::STAGE_WIDTH >> 1) - (int(width) >> 1);
    sprite->y = LevelScaleUtil::getTop(*view.model, height);
    GpuGlobal::CONTAINER->addChild(sprite);
    cover->addChild(make<BoardLayer>(view, &BoardLayer::paintCover));
    cover->addChild(make<BoardLayer>(view, &MobileLevelLines::paintLines));
    cover->touchable = false;
    cover->x = sprite->x;
    cover->y = sprite->y;
    GpuGlobal::CONTAINER->addChild(cover);
    refreshHole(*view.model, {sprite->x, sprite->y});
    sprite->onTouch.add({this, &MobileLevelGridView::onTouch});
}

void MobileLevelGridView::hide(Callback whenGone) {
    const double end = StageUtil::STAGE_WIDTH + sprite->width();
    hideHole(end - sprite->x);
    tween(cover, 1).to(Prop::x, end).ease(Ease::quintInOut);
    tween(sprite, 1).to(Prop::x, end).ease(Ease::quintInOut).then(std::move(whenGone));
}

void MobileLevelGridView::destroy() {
    destroyHole();
    cover->destroy();
    sprite->destroy();
    end();
}

void MobileLevelGridView::onTouch(const Touch& touch) {
    if (TutorialController::getInstance().level) return;
    if (PowersController::getInstance().isAiming()) {
        if (touch.phase == Touch::ended && touch.finger == finger) finger = -1;
        return;
    }
    if (touch.phase == Touch::began) HelpPower::unhelpAll();
    play(touch);
}

void MobileLevelGridView::play(const Touch& touch, const std::vector<Cell>& allowed) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) return;
    if (finger == -1 && touch.phase == Touch::began) finger = touch.finger;
    if (touch.finger != finger) return;
    if (touch.phase == Touch::ended) finger = -1;
    if (!sprite->touchable || LevelController::getInstance().isLevelEnded) return;

    const Point point = touch.in(*sprite);
    // Also the first step of a word, which may still turn out to be a tap, can be slanted.
    auto piece = getPieceByPosition(point, hasBegun && (!isTapping || touch.phase == Touch::moved));
    if (piece && !piece->hasEvent) return;
    const bool isAllowed = allowed.empty() || (piece && std::find(allowed.begin(), allowed.end(), piece->grid()) != allowed.end());
    if (!isAllowed || isCovered(getCell(point))) piece = nullptr;
    if (touch.phase == Touch::ended) {
        if (piece && !isTapping && !view.vPiecesSelected.empty()) PlayerUtil::addData(*piece, PlayerUtil::up);
        return ended();
    }
    if (!piece || HelpPower::isOnBoard()) return;
    if (touch.phase == Touch::began) {
        began(piece);
    } else {
        moved(piece);
    }
}

void MobileLevelGridView::began(const Ref<MobilePieceView>& piece) {
    if (!isTapping || view.vPiecesSelected.empty()) {  // a tap on a box has begun no word
        hasBegun = isTapping = true;
        lastPiece = piece;
        PlayerUtil::addData(*piece, PlayerUtil::down);
        return view.doPieceSelected(*piece);
    }
    if (piece->selected) {
        isTapping = false;
        PlayerUtil::addData(*piece, PlayerUtil::up);
        return view.onPieceReleased();
    }
    const Cell from = view.vPiecesSelected.back()->grid(), to = piece->grid();
    const bool isFar = std::abs(from.x - to.x) > 1 || std::abs(from.y - to.y) > 1;
    if (!isFar) return view.doOver(*piece);
    hasBegun = isTapping = false;
    lastPiece = nullptr;
    PlayerUtil::addData(*piece, PlayerUtil::up);
    view.cancelSelection();
}

void MobileLevelGridView::moved(const Ref<MobilePieceView>& piece) {
    if (!hasBegun) {
        hasBegun = true;
        PlayerUtil::addData(*piece, PlayerUtil::down);
        return view.doPieceSelected(*piece);
    }
    if (lastPiece && lastPiece != piece) isTapping = false;
    if (overPiece == piece) return;
    overPiece = piece;
    view.doOver(*piece);
}

void MobileLevelGridView::ended() {
    overPiece = nullptr;
    if (isTapping) {
        lastPiece = nullptr;
    } else {
        hasBegun = false;
        view.onPieceReleased();
    }
    if (view.vPiecesSelected.empty()) PieceHelperUtil::start();
}

// The first tile drawn there, wherever it moves. While a word is dragged, only its middle counts, so that the way between two others can be
// diagonal.
Ref<MobilePieceView> MobileLevelGridView::getPieceByPosition(Point point, bool isDragged) const {
    const double scale = LevelMaker::SCALE_PCT;
    for (const auto& known : view.levelPieces->vPieces()) {
        auto& piece = MobilePieceView::of(*known);
        const double x = point.x - piece.sprite->x, y = point.y - piece.sprite->y;
        if (x < 0 || y < 0 || x > 42 * scale || y > 44 * scale) continue;
        if (isDragged) {
            const int across = int(point.x) - int(piece.sprite->x), down = int(point.y) - int(piece.sprite->y);
            const int reach = 2 + int(50 * scale);
            if (across <= 8 * scale || down <= 10 * scale || across * across + down * down >= reach * reach) return nullptr;
        }
        return refTo(&piece);
    }
    return nullptr;
}

Cell MobileLevelGridView::getCell(Point point) {
    const int margin = int(LevelView::EXTRA_X * LevelMaker::SCALE_PCT);
    return {int((point.x - margin) / LevelMaker::SCALE), int((point.y - margin) / LevelMaker::SCALE)};
}

PieceView* MobileLevelGridView::getPieceUnder(const Touch& touch) const { return view.levelPieces->at(getCell(touch.in(*sprite))); }

bool MobileLevelGridView::isCovered(Cell cell) const {
    return view.model->getCell(cell).hasIce || (view.frog && view.frog->isFrogAt(cell));
}

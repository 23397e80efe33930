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
        if (touch.phase == Touch::ended) stroke.reset();
        return;
    }
    if (touch.phase == Touch::began) HelpPower::unhelpAll();
    play(touch);
}

void MobileLevelGridView::play(const Touch& touch, const std::vector<Cell>& allowed) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) return;
    // A thumb that only rests on the board gives way to the next finger, also when it has ended a word or lost it.
    const bool isFree = !stroke || stroke->finger == touch.finger || stroke->state != Stroke::draws || view.vPiecesSelected.empty();
    if (touch.phase == Touch::began && isFree) {
        if (stroke && stroke->finger != touch.finger) dropRestingFinger();
        stroke = Stroke{touch.finger};
    }
    if (!stroke || stroke->finger != touch.finger) return;
    const auto done = touch.phase == Touch::ended ? std::exchange(stroke, {}) : std::nullopt;
    if (!sprite->touchable || LevelController::getInstance().isLevelEnded) return;

    const Point point = touch.in(*sprite);
    // Also the first step of a word, which may still turn out to be a tap, can be slanted.
    auto piece = getPieceByPosition(point, touch.phase != Touch::began && !view.vPiecesSelected.empty());
    const bool isAllowed = piece && (allowed.empty() || std::find(allowed.begin(), allowed.end(), piece->grid()) != allowed.end());
    if (!isAllowed || !piece->hasEvent || isCovered(getCell(point))) piece = nullptr;
    if (done) return lift(*done, piece.get());
    if (!piece || HelpPower::isOnBoard()) return;
    if (stroke->state == Stroke::seeks) {
        begin(piece, touch.phase == Touch::began);
    } else {
        goOn(piece);
    }
}

// A thumb that has come to rest on a letter didn't mean it for the other hand's word. Two hands that tap in turn are quicker.
void MobileLevelGridView::dropRestingFinger() {
    constexpr double REST = 0.5;  // seconds
    if (stroke->state != Stroke::taps || stroke->began.age() <= REST) return;
    const auto& word = view.vPiecesSelected;
    if (word.size() > 1) {
        view.doOver(*word[word.size() - 2]);
    } else {
        view.cancelSelection();
    }
}

// The finger comes down on a tile, or reaches its first one. Letters may have been tapped before.
void MobileLevelGridView::begin(const Ref<MobilePieceView>& piece, bool isTap) {
    const auto& word = view.vPiecesSelected;
    const auto isFar = [](Cell from, Cell to) { return std::abs(from.x - to.x) > 1 || std::abs(from.y - to.y) > 1; };
    if (!word.empty() && !piece->selected && isFar(word.back()->grid(), piece->grid())) {
        PlayerUtil::addData(*piece, PlayerUtil::up);
        view.cancelSelection();
        if (isTap) return;
    }
    if (word.empty()) {
        view.doPieceSelected(*piece);
        if (word.empty()) return;  // it was a box
        PlayerUtil::addData(*piece, PlayerUtil::down);
        stroke->state = isTap ? Stroke::taps : Stroke::draws;
        stroke->start = piece;
    } else if (!piece->selected) {
        view.doOver(*piece);
        if (piece->selected) stroke->state = Stroke::taps;
    } else {
        stroke->state = Stroke::draws;
        if (word.size() == 1) return;  // only lifted there the finger refuses it: it may go on
        PlayerUtil::addData(*piece, PlayerUtil::up);
        view.onPieceReleased();
    }
}

void MobileLevelGridView::goOn(const Ref<MobilePieceView>& piece) {
    if (stroke->start && stroke->start != piece) stroke->state = Stroke::draws;
    view.doOver(*piece);
}

void MobileLevelGridView::lift(const Stroke& done, const MobilePieceView* piece) {
    const auto& word = view.vPiecesSelected;
    if (done.state == Stroke::draws || word.empty() || HelpPower::isOnBoard()) {
        if (piece && !word.empty()) PlayerUtil::addData(*piece, PlayerUtil::up);
        view.onPieceReleased();
    }
    if (word.empty()) PieceHelperUtil::start();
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

PieceView* MobileLevelGridView::getPieceUnder(const Touch& touch) const {
    const Point point = touch.in(*sprite);
    const auto seen = getPieceByPosition(point, false);
    return seen ? seen.get() : view.levelPieces->at(getCell(point));
}

bool MobileLevelGridView::isCovered(Cell cell) const {
    return view.model->getCell(cell).hasIce || (view.frog && view.frog->isFrogAt(cell));
}

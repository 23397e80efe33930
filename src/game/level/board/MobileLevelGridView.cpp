#include "game/level/board/MobileLevelGridView.h"

#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/board/PieceFrogController.h"
#include "game/level/flow/LevelController.h"
#include "game/tutorial/TutorialController.h"
#include "runtime/display/Image.h"

void MobileLevelGridView::build() {
    // The frame runs around all cells, a quarter of a tile wide.
    Rect cells;
    const auto& level = *view.model;
    for (int y = 0; y < level.row; y++) {
        for (int x = 0; x < level.col; x++) {
            if (level.getCell({x, y}).isBoard()) cells = cells.with({double(x), double(y), 1, 1});
        }
    }
    const double border = 24 * LevelMaker::SCALE_PCT;
    const double width = cells.width * LevelMaker::SCALE + border, height = cells.height * LevelMaker::SCALE + border;
    sprite->addChild(make<Image>(std::make_shared<Texture>(width, height)));
    sprite->clipRect = Rect{0, 0, width, height - 5};  // new tiles wait above it, unseen
    sprite->x = (StageUtil::STAGE_WIDTH >> 1) - (int(width) >> 1);
    sprite->y = (StageUtil::STAGE_HEIGHT >> 1) - (int(height - 5) >> 1) + (54 * StageUtil::STAGE_WIDTH / 480 >> 1);
    GpuGlobal::CONTAINER->addChild(sprite);
    sprite->onTouch.add({this, &MobileLevelGridView::onTouch});
}

void MobileLevelGridView::destroy() {
    sprite->destroy();
    end();
}

void MobileLevelGridView::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) return;
    if (finger == -1 && touch.phase == Touch::began) finger = touch.finger;
    if (touch.finger != finger) return;
    if (touch.phase == Touch::ended) finger = -1;
    if (!sprite->touchable || LevelController::getInstance().isLevelEnded || TutorialController::getInstance().level) return;

    const Point point = touch.in(*sprite);
    auto piece = getPieceByPosition(point, hasBegun && !isTapping);
    if (piece && !piece->hasEvent) return;
    if (piece && isCovered(point)) piece = nullptr;
    if (touch.phase == Touch::ended) return ended();
    if (!piece) return;
    if (touch.phase == Touch::began) {
        began(piece);
    } else {
        moved(piece);
    }
}

void MobileLevelGridView::began(const Ref<MobilePieceView>& piece) {
    if (!isTapping) {
        hasBegun = isTapping = true;
        lastPiece = currentPiece = piece;
        return view.doPieceSelected(*piece);
    }
    if (piece->selected) {
        isTapping = false;
        return view.onPieceReleased();
    }
    const Cell from = currentPiece->grid(), to = piece->grid();
    const bool isFar = std::abs(from.x - to.x) > 1 || std::abs(from.y - to.y) > 1;
    currentPiece = piece;
    if (!isFar) return view.doOver(*piece);
    hasBegun = isTapping = false;
    lastPiece = nullptr;
    view.cancelSelection();
}

void MobileLevelGridView::moved(const Ref<MobilePieceView>& piece) {
    if (!hasBegun) {
        hasBegun = true;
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
        return;
    }
    hasBegun = false;
    view.onPieceReleased();
}

// The first tile drawn there, wherever it moves. While a word is dragged, only its middle counts, so that the way between two others can be
// diagonal.
Ref<MobilePieceView> MobileLevelGridView::getPieceByPosition(Point point, bool isDragging) const {
    const double scale = LevelMaker::SCALE_PCT;
    for (const auto& known : view.levelPieces->vPieces()) {
        auto& piece = MobilePieceView::of(*known);
        const double x = point.x - piece.sprite->x, y = point.y - piece.sprite->y;
        if (x < 0 || y < 0 || x > 42 * scale || y > 44 * scale) continue;
        if (isDragging) {
            const int across = int(point.x) - int(piece.sprite->x), down = int(point.y) - int(piece.sprite->y);
            const int reach = 2 + int(50 * scale);
            if (across <= 8 * scale || down <= 10 * scale || across * across + down * down >= reach * reach) return nullptr;
        }
        return refTo(&piece);
    }
    return nullptr;
}

bool MobileLevelGridView::isCovered(Point point) const {
    const int margin = int(LevelView::EXTRA_X * LevelMaker::SCALE_PCT);
    const Cell grid{int((point.x - margin) / LevelMaker::SCALE), int((point.y - margin) / LevelMaker::SCALE)};
    return view.model->getCell(grid).hasIce || (view.frog && view.frog->isFrogAt(grid));
}

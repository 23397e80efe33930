/*
 * Fills a new board: sizes are set first, then each cell that has a piece gets a tile, placed and
 * handed to the LevelInstancePieces.
 */
#include "game/level/board/LevelMaker.h"

#include "game/level/board/LevelScaleUtil.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/board/piece/PieceBlobImage.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/LevelPieceUtil.h"

void LevelMaker::createLevel(LevelInstancePieces& pieces) {
    auto& level = *pieces.level;
    LevelScaleUtil::init(LevelScaleUtil::getTilesAcross(level));

    level.eraseObstacles();
    // One letter for each cell, 64 for 8 by 8, is enough for any layout; `next` moves on just at
    // cells with a piece.
    const auto letters = LevelPieceUtil::getPieceValues(nullptr, level.col * level.row);
    size_t next = 0;
    for (int y = 0; y < level.row; y++) {
        for (int x = 0; x < level.col; x++) {
            const auto& cell = level.getCell({x, y});
            if (!cell.hasPiece) continue;
            const auto piece = make<MobilePieceView>(cell.getPiece(letters, next++));
            piece->setGrid({x, y});
            piece->place(MobilePieceView::getPosition({x, y}));
            pieces.add(piece);
        }
    }
}

void LevelMaker::destroy() { PieceBlobImage::destroy(); }

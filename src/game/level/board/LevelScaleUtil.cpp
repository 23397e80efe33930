#include "game/level/board/LevelScaleUtil.h"

#include "data/LevelData.h"
#include "engine/util/StageUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/MobileLevelData.h"
#include "runtime/core/Log.h"

int LevelScaleUtil::getMiddle() { return (StageUtil::STAGE_HEIGHT >> 1) + (54 * StageUtil::STAGE_WIDTH / 480 >> 1); }

double LevelScaleUtil::getTilesAcross(int columns, int rows) {
    constexpr double POWERS = 64;  // how high they reach
    const double usual = columns < 8 && (rows < 8 || isWide) ? 7.5 : 8.5, width = StageUtil::STAGE_WIDTH;
    const double room = 2 * (StageUtil::STAGE_HEIGHT - POWERS * LevelMaker::UI_SCALE_PCT - getMiddle());
    const bool fits = (rows - 0.2) * width / usual <= room;  // the lip of the lowest tiles may touch them
    return fits || room <= 0 ? usual : (rows + 0.5) * width / room;
}

void LevelScaleUtil::init(double tilesAcross) {
    const double scale = StageUtil::STAGE_WIDTH / (tilesAcross * LevelMaker::TILE_SIZE);
    const int tile = int(StageUtil::STAGE_WIDTH / tilesAcross);
    LevelData::SCALE_GRID = tile;
    LevelData::SCALE_NORMAL = StageUtil::STAGE_WIDTH / 9;
    LevelData::SCALE_SELECTED = 2 * LevelData::SCALE_NORMAL;
    if (scale > 1.7) LevelMaker::ASSETS_SCALE = 2;  // and it stays there
    trace("[GAME] assets scale: ", LevelMaker::ASSETS_SCALE);
    LevelMaker::SCALE_PCT = MobileLevelData::PIECE_SCALE = scale;
    LevelMaker::SCALE = tile;
}

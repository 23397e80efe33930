#include "game/level/board/LevelScaleUtil.h"

#include "data/LevelData.h"
#include "engine/util/StageUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/MobileLevelData.h"
#include "runtime/core/Log.h"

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

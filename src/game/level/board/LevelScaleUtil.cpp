#include "game/level/board/LevelScaleUtil.h"

#include "base/config/LevelData.h"
#include "base/config/LevelGlobal.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/util/StageUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/MobileLevelData.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/core/Log.h"
#include "runtime/time/Calls.h"

namespace {

constexpr double FRAME = 0.5;  // tiles; of the upper and the lower edge together

// Boards lie below the word that is being made, and above the badges of the powers.
double getCeiling(const LevelModel& level) {
    constexpr double WORD = 112, MACHINES = 20;  // they stand on the frame
    const int notch = DeviceDisplayController::isIphoneX() ? DeviceDisplayController::IPHONEX_NOTCH_OFFSET : 0;
    return (notch + WORD + (level.levelMachine.empty() ? 0 : MACHINES)) * LevelMaker::UI_SCALE_PCT;
}

// The first lesson ends with the whole board in play. Its bubble stands above it, at a share of its size, and may cover the word.
double getCeiling(const LevelModel& level, double shareOfBubble) {
    if (level.number != 1) return getCeiling(level);
    return getCeiling(level) - 36 * LevelMaker::UI_SCALE_PCT + shareOfBubble * 165 * StageUtil::STAGE_WIDTH / 480;
}

double getFloor() { return StageUtil::STAGE_HEIGHT - (DeviceDisplayController::isIphoneX() ? 98 : 73) * LevelMaker::UI_SCALE_PCT; }

}

double LevelScaleUtil::getTilesAcross(const LevelModel& level) {
    const double usual = level.col < 8 && (level.row < 8 || isWide) ? 7.5 : 8.5, room = getFloor() - getCeiling(level, 0.78);
    return room > 0 ? std::max(usual, (level.row + FRAME) * StageUtil::STAGE_WIDTH / room) : usual;
}

int LevelScaleUtil::getTop(const LevelModel& level, double frameHeight) {
    const int middle = (StageUtil::STAGE_HEIGHT >> 1) + (54 * StageUtil::STAGE_WIDTH / 480 >> 1);
    const double usual = middle - (int(frameHeight - 5) >> 1), lowest = getFloor() - (level.row + FRAME) * LevelMaker::SCALE;
    return int(std::min(std::max(usual, getCeiling(level, 1)), lowest));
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

    constexpr int CLASSIC_TILE = 47;  // in the art
    const auto [width, height] = DeviceDisplayController::deviceResolution;
    LevelGlobal::PIECE_SCALE_PCT = width / (9 * CLASSIC_TILE);
    LevelGlobal::PIECE_SCALE_NUMBER = CLASSIC_TILE * LevelGlobal::PIECE_SCALE_PCT;
    LevelGlobal::PIECE_BASE_Y = 440 * height / 1024;
}

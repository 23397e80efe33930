#pragma once

class LevelModel;
class PieceView;

struct LevelMachineUtil {
    // The machines over its column may change a tile that has just been made there.
    static void checkPiece(const LevelModel& level, PieceView& piece);
};

#pragma once
#include "runtime/display/Texture.h"

struct LevelMachineModel;
class LevelView;
class Moment;
class PieceView;

struct LevelMachineUtil {
    // The machines over its column may change a tile that has just been made there.
    static void checkPiece(LevelView& view, PieceView& piece);
    // What a machine looks like at the moment: when it has changed a tile, it flickers.
    static const Ref<Texture>& getPicture(const LevelMachineModel& machine, const Moment& fired);
};

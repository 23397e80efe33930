#pragma once
#include "game/level/rules/PieceView.h"

struct PieceTrajectoryHelper {
    // Lets a tile fall as far as it goes: down, and sideways under what doesn't fall. Its cell changes at once, so that the next tile finds
    // the board as it will be; the way there is added to its currentTrajectory, for the picture to follow. Gives that way.
    static const std::vector<Cell>& getPieceTrajectory(PieceView& piece);
};

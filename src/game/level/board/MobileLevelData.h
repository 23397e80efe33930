#pragma once

struct MobileLevelData {
    static inline double PIECE_SCALE = 1;  // of the tiles of the board in play; never read
};

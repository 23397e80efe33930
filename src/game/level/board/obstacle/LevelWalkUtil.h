#pragma once

class LevelView;

// Conveyors: after a word every tile on one moves a cell on. Beyond the edge it comes in again on the other side.
struct LevelWalkUtil {
    // The board has been locked; it is free again when they have arrived.
    static void movePieces(LevelView& view);
};

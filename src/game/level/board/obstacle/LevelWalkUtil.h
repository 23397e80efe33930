#pragma once

class LevelModel;
class LevelView;
struct LevelWalkerModel;

// Conveyors: after a word every tile on one moves a cell on. Beyond the edge it comes in again on the other side.
struct LevelWalkUtil {
    // The board has been locked; it is free again when they have arrived.
    static void movePieces(LevelView& view);

    // Where the conveyor goes that this one leads to; 0 when there is none. With `useNextDirection` the arrows show that.
    static char getNextDirection(const LevelModel& level, const LevelWalkerModel& walker);
    static inline bool useNextDirection = false;
};

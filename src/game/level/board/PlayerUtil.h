#pragma once
#include <cstdint>
#include <string>

class PieceView;

// A record of the fingers on the tiles of the level in play: "0,1,3,d,C10|350,2,5,u,D30".
struct PlayerUtil {
    enum Action : char { down = 'd', up = 'u' };

    // Milliseconds since the first entry, the cell, the action; then the tile's letter, its multiplier, and 1 for blue or 2 for green.
    static void addData(const PieceView& piece, Action action);
    static void resetData();
    // The same with its level in front: "007|0,1,3,d,C10".
    static std::string getSaveData(int levelId);

    static inline std::string SAVE;

private:
    static inline int64_t firstTimer = 0;
};

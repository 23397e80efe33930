#pragma once
#include <cstdint>
#include <string>

#include "game/level/rules/Cell.h"

class PieceView;

// A record of the fingers on the tiles of the level in play: "0,1,3,d,C10|350,2,5,u,D30".
struct PlayerUtil {
    enum Action : char { down = 'd', up = 'u', power = 'p' };

    // Milliseconds since the first entry, the cell, the action; then the tile's letter, its multiplier, and 1 for blue or 2 for green.
    static void addData(const PieceView& piece, Action action);
    // Any entry, at that time of the clock. A power has no cell, and its name for a text.
    static void addData(int64_t timer, Cell grid, Action action, std::string_view text);
    static void resetData();
    // The same with its level in front: "007|0,1,3,d,C10".
    static std::string getSaveData(int levelId);

    static inline std::string SAVE;
    static inline std::string level;        // whose window was opened last
    static inline bool IS_RUNNING = false;  // a record is being played back: nothing is recorded, and no lesson begins

    // A record as a sample; "o" is a finger passing over a tile.
    static constexpr std::string_view DATA =
        "013|0,-1,-1,p,get_help|2406,1,3,d,C10|2590,2,3,o,A10|2781,3,3,o,T10|2950,3,3,u,T10|6120,4,1,d,M10|6305,4,2,o,O10|6470,5,3,o,S10|"
        "6655,5,4,o,S10|6830,5,4,u,S10|10410,2,5,d,L10|10580,3,5,o,E10|10765,4,4,o,A10|10940,4,3,o,F10|11100,4,3,u,F10|14220,5,4,d,S11|"
        "14400,6,4,o,O10|14575,6,4,u,O10";
    static std::string_view getLevel() { return DATA.substr(0, 3); }

private:
    static inline int64_t firstTimer = 0;
};

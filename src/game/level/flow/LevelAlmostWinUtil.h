#pragma once
#include <vector>

#include "game/level/rules/LevelInstancePieces.h"

// How near a lost level was to being won: whether of every goal only a fifth was missing, or one.
class LevelAlmostWinUtil {
public:
    static inline bool isAlmostWin = false;

    static void start(const LevelInstancePieces& pieces);           // measures a new board
    static void end(const LevelInstancePieces& pieces);             // and the same board again
    static bool getIsAlmostWin(const LevelInstancePieces& pieces);  // as it stands now

    // Tells the server how far the goals of a lost level have come, and with what help.
    static void saveIsClose(const LevelModel& level);

    // What stands between a hat and its exit, portals included.
    static std::vector<PieceView*> getHatWay(const LevelInstancePieces& pieces, Cell hat);

private:
    static inline std::vector<int> total;  // of each goal, at the start
};

#pragma once

class LevelScaleUtil {
public:
    static inline bool isWide = false;  // set at the start on tall screens: boards may be wider

    // Of every board, from the top of the stage.
    static int getMiddle();
    // How many tiles are to fit across the stage: 7.5 or 8.5, and more where the lowest row would lie under the powers.
    static double getTilesAcross(int columns, int rows);
    // Sizes everything on the board so that this many tiles fit across the stage.
    static void init(double tilesAcross);
};

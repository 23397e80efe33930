#pragma once

class LevelModel;

class LevelScaleUtil {
public:
    static inline bool isWide = false;  // set at the start on tall screens: boards may be wider

    // How many tiles are to fit across the stage: 7.5 or 8.5, and more where the board would touch the word above it or the powers.
    static double getTilesAcross(const LevelModel& level);
    // Of the board on the stage. There is room below it for the hats' exits, which lie outside the frame.
    static int getTop(const LevelModel& level, double frameHeight);
    // Sizes everything on the board so that this many tiles fit across the stage.
    static void init(double tilesAcross);
};

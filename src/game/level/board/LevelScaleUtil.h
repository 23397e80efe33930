#pragma once

class LevelScaleUtil {
public:
    static inline bool isWide = false;  // set at the start on tall screens: boards may be wider

    // Sizes everything on the board so that this many tiles fit across the stage.
    static void init(double tilesAcross);
};

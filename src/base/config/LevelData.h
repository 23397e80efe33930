#pragma once

// How far the map goes, and how large the board is drawn.
struct LevelData {
    static constexpr int DEFAULT_MAX_LEVEL = 2000;  // as many level records ship
    static constexpr int DEFAULT_MAX_SECTION = 200;

    static inline int MAX_LEVEL = DEFAULT_MAX_LEVEL;
    static inline int MAX_SECTION = DEFAULT_MAX_SECTION;  // ten levels each

    // Levels beyond the shipped ones are played from records 301 to 1100, over and over.
    static constexpr int STARTING_POINT = 300, RANGE = 800;

    static inline int SCALE_GRID = 35;  // a cell of the board, in pixels; the start-up sets what fits the screen
    static inline int SCALE_NORMAL = 40, SCALE_SELECTED = 44;
    static constexpr double MOBILE_ZOOM = 1.25;

    static void setMaxLevel(int level) {
        MAX_LEVEL = level;
        MAX_SECTION = (level + 9) / 10;
    }
};

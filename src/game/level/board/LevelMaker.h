#pragma once

// The sizes of the board on this screen.
class LevelMaker {
public:
    static constexpr int TILE_SIZE = 48;  // in the art

    static inline double SCALE_PCT = 1;     // from the art to the screen
    static inline double ASSETS_SCALE = 1;  // of the pictures in use: 1 or 2
    static inline int SCALE = 48;           // a tile in pixels
    static inline double UI_SCALE_PCT = 1;  // what lies around the board
};

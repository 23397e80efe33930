#pragma once

class LevelInstancePieces;

// Makes the tiles of a new board, and knows its sizes on this screen.
class LevelMaker {
public:
    // Sizes the board and puts the level's tiles on it, each with one of the letters that it was given.
    static void createLevel(LevelInstancePieces& pieces);
    // Takes away what lies around the tiles.
    static void destroy();

    static constexpr int TILE_SIZE = 48;  // in the art

    static inline double SCALE_PCT = 1;     // from the art to the screen
    static inline double ASSETS_SCALE = 1;  // of the pictures in use: 1 or 2
    static inline int SCALE = 48;           // a tile in pixels
    static inline double UI_SCALE_PCT = 1;  // what lies around the board
};

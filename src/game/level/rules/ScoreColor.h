#pragma once

// Of the numbers that rise from the board, 0xRRGGBB.
struct ScoreColor {
    static constexpr int NORMAL_SCORE = 0xFF9D2B;   // a word
    static constexpr int BOX_SCORE = 0x844601;      // a box
    static constexpr int MUSGO_SCORE = 0x00B22D;    // moss
    static constexpr int CARTOLA_SCORE = 0xEE2553;  // a hat
};

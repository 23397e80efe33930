#pragma once

// Letters and their outlines by kind of tile, 0xRRGGBB, as the fonts have them.
struct PieceColors {
    static constexpr int NORMAL_TEXT = 0x804317, NORMAL_STROKE = 0xFBCB80;
    static constexpr int HERAT_TEXT = 0x7D0317, HERAT_STROKE = 0xEA8BA6;  // hearts
    static constexpr int BLUE_TEXT = 0x2877A3, BLUE_STROKE = 0xC0E8ED;
    static constexpr int GREEN_TEXT = 0x56600F, GREEN_STROKE = 0xE0E874;
    static constexpr int PINK_TEXT = 0xA02B61, PINK_STROKE = 0xFCBBCE;
    static constexpr int GOLD_TEXT = 0xFF7F00, GOLD_STROKE = 0xF4F2D9;
    static constexpr int ILUSION_TEXT = 0x432566, ILUSION_STROKE = 0xC0A3E5;
    static constexpr int BOMB_TEXT = 0x3A3A3A, BOMB_STROKE = 0xFFFFFF;
    static constexpr int BOMB_ILUSION_TEXT = 0x44006C, BOMB_ILUSION_STROKE = 0xE7D8EF;
};

#pragma once
#include <cstdint>
#include <string_view>

// The bitmap fonts, all from Dosis in its heaviest weight.
namespace fonts {

constexpr std::string_view CAPITALS = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr std::string_view DIGITS = "0123456789";
constexpr std::string_view WORDS =
    " \u00a0!¡?¿.,-':ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz"
    "ÀÁÂÃÄÆÇÈÉÊËÌÍÎÏÑÒÓÔÕÖŒÙÚÛÜŸàáâãäæçèéêëìíîïñòóôõöœùúûüÿß";

struct Font {
    std::string_view name, letters, more;
    double size;  // in units of the board, as large as it is ever seen
    uint32_t face, outline;
    double stroke;      // under the letter, so half of it is seen
    double middle = 0;  // how far the middle of capitals lies below the middle of the line
};

// Letters lie on a tile's face, above the middle of the whole tile.
constexpr double ON_TILE = -2.6, ON_BOMB = 0.4;

constexpr Font BOARD[] = {
    {"PieceBaseFont", CAPITALS, DIGITS, 30, 0x804317, 0xFBCB80, 4.3, ON_TILE},
    {"PieceGoldFont", CAPITALS, DIGITS, 30, 0xFF7F00, 0xF4F2D9, 5, ON_TILE},
    {"PieceBlueFont", CAPITALS, {}, 30, 0x2877A3, 0xC0E8ED, 4.3, ON_TILE},
    {"PieceGreenFont", CAPITALS, {}, 30, 0x56600F, 0xE0E874, 4.3, ON_TILE},
    {"PiecePinkFont", CAPITALS, {}, 30, 0xA02B61, 0xFCBBCE, 4.3, ON_TILE},
    {"PieceIllusionFont", CAPITALS, DIGITS, 30, 0x432566, 0xC0A3E5, 4.3, ON_TILE},
    {"PieceBombFont", CAPITALS, {}, 30, 0x3A3A3A, 0xFFFFFF, 4.3, ON_BOMB},
    {"BombTimerFont", DIGITS, {}, 15, 0xFFFFFF, 0xA81E14, 5},
    {"AGBookRoundedScore", DIGITS, {}, 25, 0xFFFFFF, 0x804317, 6.4},  // scores that rise from the tiles
    {"fontGamePlayUI3", DIGITS, "/", 16, 0xFFFFFF, 0x072F3C, 2.6},    // progress of a goal
    {"fontGamePlayUI4", DIGITS, {}, 16, 0xFFFFFF, 0x54270F, 3.6},     // score
    {"fontGamePlayUI5", CAPITALS, {}, 28, 0xFFFFFF, 0x072F3C, 5.2},   // the word under the finger …
    {"fontGamePlayUI6", WORDS, DIGITS, 12, 0xFFFFFF, 0x072F3C, 2.4},  // … and what it brings
    {"PowerQuantityFont", DIGITS, {}, 18, 0xFFFFFF, 0x123F73, 4},
    {"PowerCostFont", DIGITS, {}, 15, 0xFFFFFF, 0x0A3F50, 3.4},
};

constexpr Font RESULT[] = {
    {"fontGamePlayUI2", WORDS, DIGITS, 12, 0xFFFFFF, 0x804317, 2.8},  // "points"
    {"GreenButtonFont", WORDS, {}, 22, 0xFFFFFF, 0x1B5417, 5},
    {"LevelResultScoreFont", DIGITS, ",.\u00a0", 23, 0xFFFFFF, 0x804317, 5.3},
};

constexpr Font BOARD_AND_RESULT[] = {
    {"fontGamePlayUI1", WORDS, DIGITS, 27, 0xFFFFFF, 0x072F3C, 6},  // moves or time left, title of the result
};

// Seen on the map too.
constexpr Font EVERYWHERE[] = {
    {"AGBookRoundedBitmapHeart", DIGITS, {}, 14, 0xFFFFFF, 0x6E1216, 3.2},  // lives
    {"fontGamePlayUI7", WORDS, DIGITS, 12, 0xFFFFFF, 0x072F3C, 2.3},        // their countdown, gold
    {"PackFont", DIGITS, ":", 18, 0xFFFFFF, 0x804317, 4},                   // countdowns of offers
};

}

#pragma once
#include <vector>

// The lines along which a pink tile blasts: its row, its column, the diagonal that falls to the right, the one that rises.
enum class BlastLine { h, v, d1, d2 };

// What a tile is, as plain data: how it is made, and how it stands on the board (PieceView). Every rule asks these fields, and the picture
// follows them.
struct PieceModel {
    enum class Kind { letter, illusion, bomb, hat, rock, movingObstacle };
    enum class Color { none, blue, green, pink };

    static constexpr char ANY_LETTER = char(146);  // the tile draws one when it is made

    Kind kind = Kind::letter;
    char letter = 0;     // A to Z, the one it shows; 0 when it has none
    int multiplier = 1;  // of its points

    Color color = Color::none;                 // a coloured tile blasts others around it
    std::vector<BlastLine> aSpecialDirection;  // of a pink one, in the order in which they go off

    int illusion = 0;        // 1 to 3: its letter changes after every move, and above 1 a word only wears it down. Also of an illusion bomb
    bool isTicking = false;  // after every move, also when a bomb has been coloured since
    int timerBomb = 0;       // moves left on a bomb, as shown

    int boxLayers = 0;         // 1 to 4 around it
    int mossLayers = 0;        // 1 to 4 over it; the moss on the ground belongs to the cell
    bool isFireworks = false;  // a rocket flies when its box breaks
};

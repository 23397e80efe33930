#pragma once
#include <optional>
#include <string>

#include "game/level/rules/PieceModel.h"

// One cell of a level's layout, read from its short code: "0", "A5", "t|b", "v1a", "yr|n9".
struct LevelCell {
    // None when the code asks for what there is not.
    static std::optional<LevelCell> read(std::string code);

    std::string code;  // what a conveyor cell carries stands without the conveyor

    // nothing is a hole in the board; a gap too, but tiles fall through it; at an exit hats leave.
    enum class Ground { board, nothing, gap, exit } ground = Ground::board;
    bool isBoard() const { return ground == Ground::board; }

    bool hasPiece = false;  // a tile starts here
    PieceModel piece;       // without a letter it takes one of the level's

    // A tile here takes its letter from `letters`, the level's, where the next one is at `position`.
    PieceModel getPiece(std::string_view letters, size_t position) const;

    char portal = 0;          // its number, '1' to '9'
    bool isEntrance = false;  // of the portal: tiles come out here. Otherwise they leave the board here

    bool hasMoss = false;  // on the ground
    bool isConveyor = false;
    char walker = 0;  // where it moves its tile after a word: d, u, l or r; 0 when it stands still
    bool hasIce = false;
};

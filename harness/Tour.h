#pragma once
#include <array>

#include "harness/Traveller.h"

// Plays any level of a game that shows its map, from the level's window back to the map.
class Tour {
public:
    // Between them they have every goal, tile and obstacle. The first ten show each kind of obstacle.
    static constexpr std::array LEVELS = {
        13, 22, 31, 101, 121, 151, 181, 201, 421, 721,  //
        7,  20, 41, 81,  141, 221, 301, 351, 404, 461,  //
        3,  16, 51, 76,  124, 154, 195, 281, 501, 664,  //
        8,  26, 36, 55,  111, 161, 241, 321, 641, 781,  //
        17, 38, 56, 71,  115, 441, 564, 621, 821, 900,
    };
    static constexpr int HIGHEST_LEVEL = 1000;  // of a player to whom all of them are open

    Traveller traveller{Robot::middle};

    // Whether it was won. Throws when the game offers no way on.
    bool play(int level);
};

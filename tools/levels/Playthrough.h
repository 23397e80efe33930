#pragma once
#include "tools/levels/LevelFile.h"

// How far a robot had come after each of its moves: so one play tells how it would have gone with fewer moves, or with less to do.
struct Playthrough {
    static constexpr int LONGEST = 20, NEVER = 99;
    static constexpr int NEAR = 3;  // a loss that lacks no more moves is a near one

    Terms terms;  // that it was played on
    int moves = 0;
    std::array<std::array<int, LONGEST>, 2> progress{};  // of each goal
    bool isStuck = false;                                // no word was left on the board
    bool hasBurst = false;                               // a bomb has ended it
    bool hasHole = false;                                // a cell has stayed empty, and the board itself is to blame
    int shutIn = 0;                                      // the most cells that were empty at once below boxes from saucers or machines
    int paidMoves = 0;                                   // its bonus is that of a player who had so many
    int points = 0, stars = 0;
    float firstSight = 0, leastSight = 0;  // words that the robot could expect to see at one look

    bool tellsOf(const Terms& other) const {
        return other.moves <= terms.moves && other.amounts[0] <= terms.amounts[0] && other.amounts[1] <= terms.amounts[1];
    }
    // The move that brought a goal so far.
    int reaches(size_t goal, int amount) const {
        for (int move = 0; move < moves; move++) {
            if (progress[goal][size_t(move)] >= amount) return move + 1;
        }
        return NEVER;
    }
    int needs(const Terms& other) const { return std::max(reaches(0, other.amounts[0]), reaches(1, other.amounts[1])); }
    bool wins(const Terms& other) const { return needs(other) <= other.moves; }
    bool scoresFor(const Terms& other) const { return Terms{paidMoves, terms.amounts} == other && wins(other); }
    // A loss so near to the first goal that the game gives no more moves after it.
    bool losesNear(const Terms& other) const {
        const int last = std::min(moves, other.moves);
        return !wins(other) && last > 0 && 5 * progress[0][size_t(last - 1)] >= 4 * other.amounts[0];
    }
};

#pragma once
#include "tools/levels/Crowd.h"

// One board on trial for a level. Robots play it, more and more, until it is clear whether any moves and amounts put it on the wave.
class Trial {
public:
    // What may be changed about it.
    struct Freedom {
        int fewest = 6, most = 13;  // moves
        int liked = 9;              // moves, where all else is equal
        bool isDrawn = false;       // no other board will come, so it may ask for less than all that lies on it
        bool isPinned = false;      // the game itself sets moves and amount
        bool isByHand = false;      // no tile joins it, and its moves stay unless others are clearly better
    };
    Trial(const Value& file, const Freedom& freedom);

    // Adds the plays that it wants next.
    void ask(std::vector<Crowd::Job>& jobs);
    // With what has been played: finds the best terms, and helps languages that lag.
    void judge();

    // How far the board is from what it should be: the distance of its wins from the target, and more for every other fault. In doubt, and
    // with `benefit` 1, it gets the benefit of one standard error.
    double error(double benefit) const;
    std::string faults() const;
    // All that it wants has been played.
    bool isOver() const;
    // The moves by which the target's share of the players has won, with a fraction for what lies between two.
    double movesNeeded() const;

    // The level file, with its terms and the points for its stars.
    Value result() const;

    Terms terms;

private:
    struct Fault {
        const char* name;
        double weight;
    };
    std::vector<Fault> faultsOf(const Terms& terms, double benefit) const;
    std::vector<Fault> allFaults(double benefit) const;  // also those that no terms mend
    std::vector<Terms> choices() const;
    void helpLanguages();
    Share chance(const Terms& terms) const;
    int weakPlaysWanted() const;
    bool countsUp() const;

    Value file;
    Freedom freedom;
    double target;
    Terms drawn;     // as the board came
    bool getsBoxes;  // from saucers or machines
    Tally middle, weak;
    int helps = 0;  // times that languages were helped
};

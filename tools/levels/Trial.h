#pragma once
#include "tools/levels/Crowd.h"
#include "tools/levels/Rules.h"
#include "tools/levels/Wave.h"

// One board on trial for a level. Robots play it, more and more, until it is clear whether it keeps all rules with any moves and amounts.
class Trial {
public:
    // What may be changed about it.
    struct Freedom {
        int fewest = Wave::FEWEST_MOVES, most = Wave::MOST_MOVES;
        int liked = 9;          // moves, where all else is equal
        bool isDrawn = false;   // no other board will come, so it may ask for less than all that lies on it
        bool isPinned = false;  // the game itself sets moves and amount
        bool isByHand = false;  // no tile joins it, and its moves stay unless others are clearly better
    };
    Trial(const Value& file, const Freedom& freedom);

    // Adds the plays that it wants next.
    void ask(std::vector<Crowd::Job>& jobs);
    // With what has been played: finds the best terms, and helps languages that lag, or those ahead a little less.
    void judge();

    // How far the board is from what it should be: the distance of its wins from the target, and more for every rule that it does not keep
    // safely. With `benefit` 1 it gets the benefit of one standard error.
    double error(double benefit) const { return errorOf(terms, benefit); }
    std::string faults() const;
    // The one of two goals that is nearly always met first.
    std::optional<size_t> easierGoal() const;
    // All that it wants has been played.
    bool isOver() const;
    // The moves by which the target's share of the players has won, with a fraction for what lies between two.
    double movesNeeded() const;

    // The level file, with its terms and the points for its stars.
    Value result() const;

    Terms terms;
    Freedom freedom;  // what the board has left of it

private:
    double faultOf(const Rule& rule, const Terms& terms, double benefit) const;
    double errorOf(const Terms& terms, double benefit) const;
    std::vector<Terms> choices() const;
    void helpLanguages();
    int playsWanted(Robot::Skill robot) const;
    bool hasScores() const;
    bool countsUp() const;

    Record record;
    Terms drawn;    // as the board came
    bool hasFuses;  // its bombs follow its moves
    int helps = 0;  // times that languages were helped
};

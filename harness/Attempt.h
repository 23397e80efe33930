#pragma once
#include "runtime/value/Value.h"

class Robot;

// A robot's first try at a level, on a stage without a window, a map, a result or a server. What it leaves behind is forgotten before
// the next.
struct Attempt {
    // Makes the words of a language ready, once a process. The package must be set, and a folder to keep files in.
    static void init(const std::string& language);
    // Starts the current level and taps its banner away.
    static void begin();
    // Of the level's own file, or of one that stands in for it. Spare moves are played like the others, but pay no bonus.
    static Attempt play(Robot& robot, int level, const Value& file = {}, int spareMoves = 0, std::string id = "");
    // In the challenge of these three words of the day.
    static Attempt playDayWords(Robot& robot, const Value& file, const Value& words);

    bool isWon = false, isStuck = false;  // stuck when no word was left on the board
    bool hasBurst = false;                // lost by a bomb
    int words = 0, letters = 0;           // played, and in all of them
    int movesLeft = 0, points = 0, stars = 0;

private:
    static Attempt playCurrent(Robot& robot, int spareMoves);
};

#pragma once
#include <string>

class Value;

// One run of the endless challenge: level after level, until one is lost. It lasts as long as the game runs.
struct VirividChallengeModel {
    std::string goalType;
    int currentLevel = 1;                 // to play next
    int maxLevel = 1;                     // the best of all runs
    int points = 0;                       // of the levels won in this one
    int plays = 5;                        // left at the last win
    int bluePieces = 0, greenPieces = 0;  // coloured tiles brought along from the last board

    void deserialize(const Value& record);

    // While its board is still there.
    void winLevel(int levelPoints, int movesLeft);
    void reset();
};

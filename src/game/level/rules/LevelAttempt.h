#pragma once
#include <string>
#include <vector>

#include "base/config/LevelMode.h"

// One try at a level, from its board to its result. The next one begins with a new record.
struct LevelAttempt {
    LevelMode::Kind mode = LevelMode::current();  // by whose rules, also when the map is back

    int challengeCurrentValue = 0;  // moves or seconds left
    int movesLeft = 0;              // before the last move was made
    int currentPoints = 0;
    bool timerEnded = false, bombExploded = false, quitLevel = false;
    bool holdsLife = false;  // it has taken one, and is neither won nor lost for good

    bool isWon = false;
    bool waitingForFinalRetest = false;  // out of moves, but what still falls may win it
    int pointsOnFinalCheck = 0;

    // For the records.
    std::string levelInstanceId;  // the server's
    std::vector<std::string> usedWords;
    int biggestWord = 0, correctWordsAmount = 0, wrongWordsAmount = 0;
    bool wasTouched = false, usedPowers = false, usedContinue = false;
    int continueUse = 0;  // how often moves were bought
};

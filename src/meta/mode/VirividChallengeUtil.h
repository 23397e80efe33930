#pragma once
#include <string>

// The challenge of the day's words.
struct VirividChallengeUtil {
    // Letters for new tiles: all belong to words that are still to be found. Empty when there are none.
    static std::string getLetters(int amount);
};

#pragma once
#include <string>

#include "runtime/value/Value.h"

// One thing to reach in a level, and how far the player has come.
class LevelGoalModel {
public:
    // Levels 71 to 599 ask for letters where their file says coloured ones.
    void deserialize(const Value& entry, const std::string& levelId);

    bool isCompleted() const { return isCompletedWithThereshold(0); }
    // With so many more than are counted yet.
    bool isCompletedWithThereshold(int more) const { return current + more >= amount; }
    void resetCurrent() { current = 0; }
    void addCurrent(int count) { current += count; }

    std::string type;  // of LevelGoalType
    int amount = 0;
    int current = 0;  // may pass the amount
    char letter = 0;  // the only one that counts; 0: all do
};

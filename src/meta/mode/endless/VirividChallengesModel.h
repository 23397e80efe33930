#pragma once
#include <map>

#include "meta/mode/endless/VirividChallengeModel.h"

// The runs of the endless challenge, one for each type of goal.
class VirividChallengesModel {
public:
    std::string currentType;
    VirividChallengeModel* currentChallenge = nullptr;  // being played; none before a type has been chosen

    // Begins anew, with the runs of a list. Their "type" is "endless_chars".
    void deserialize(const Value& list);
    // A new run, which is the current one from now on.
    void addGoalType(const std::string& goalType);
    VirividChallengeModel* getChallengeByGoalType(std::string_view goalType);  // or none

private:
    std::map<std::string, VirividChallengeModel, std::less<>> challenges;
};

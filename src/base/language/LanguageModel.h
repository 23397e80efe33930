#pragma once
#include "runtime/value/Value.h"

// The texts of one language, by key.
class LanguageModel {
public:
    void deserialize(const Value& table) { texts = table; }

    // A key without a text shows as "[key]".
    std::string localize(std::string_view key) const;

    // What a lesson says; steps count from 0. Empty when it has nothing to say.
    std::string getTutorial(int tutorial, int step) const;
    std::string getWarning(int id) const;

    // The same texts speak of lives or of energies.
    bool isHearts = true;
    std::string getLives() const;
    std::string getLife() const;
    std::string getRechargeLives() const;
    std::string getAskFriendsLives() const;
    std::string getNoLivesLeft() const;

private:
    std::string livesText(std::string_view lives, std::string_view energies) const;

    Value texts;
};

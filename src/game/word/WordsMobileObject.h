#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"

// Puts the words of one letter into the WordLists, without holding up the game.
class WordsMobileObject : public Owner {
public:
    // `budget` is the length of a slice in milliseconds; 0 takes the usual one.
    WordsMobileObject(std::vector<std::string> words, char letter, Callback done, double budget = 0)
        : words(std::move(words)), letter(letter), done(std::move(done)), budget(budget) {}
    void build();

    static void doMaxVelocity() { usualBudget = 31.25; }

private:
    void store();

    static inline double usualBudget = 3.125;  // a tenth of a frame
    std::vector<std::string> words;
    const char letter;
    const Callback done;
    const double budget;
};

#pragma once
#include "harness/WordSearch.h"
#include "runtime/core/Random.h"

class Worth;

// Plays the level that is open as people do: sees some of the words on the board, takes the one that helps most and draws it with a finger
// on the stage, with or without a window.
class Robot {
public:
    enum Skill { weak, middle, strong };
    // In the language that the game speaks.
    explicit Robot(Skill skill);

    // Plays until the level is won or lost; the bonus is still to come. False when no word was left on the board: then the robot gives up.
    bool playLevel();
    // Plays one word, and waits until the board is at rest again. False when there is none.
    bool playWord();

    Skill skill;
    Random dice;
    std::function<void()> afterWord;  // called by playLevel() after each word, with the board at rest
    double sight = 0;                 // how many words it was likely to find at first glance, on the last board
    double pace = 0;                  // seconds from letter to letter, where somebody watches

private:
    struct Found {
        size_t begin, length;  // of its tiles in `tiles`
        double chance;
    };
    std::vector<PieceView*> chooseWord();
    void search(const Worth& worth);
    WordSearch::Way wayOf(const Found& word) { return {&tiles[word.begin], word.length}; }

    const WordSearch& dictionary;
    std::array<double, 5> usual{};  // words on a plain board, by length from 3 on

    std::vector<Found> words;  // on the board
    std::vector<PieceView*> tiles;
};

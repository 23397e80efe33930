#pragma once
#include "harness/WordSearch.h"

class LevelGoalModel;

// What a player could gain on a board: how much nearer each tile would bring the goals of the level, as shares of what they still need.
class Worth {
public:
    explicit Worth(const LevelInstancePieces& pieces);

    // Of a word, with what its coloured tiles blast and the boxes beside it.
    double of(WordSearch::Way word) const;
    // One of the words of the day that is still to be found, in their challenge.
    static bool isDayWord(WordSearch::Way word);

private:
    struct Place {
        PieceView* piece = nullptr;
        double worth = 0;  // of taking the tile, or one layer of what is around it
        int layers = 0;    // that can be taken
    };
    void addGoal(const LevelGoalModel& goal);

    const LevelInstancePieces& pieces;
    std::vector<Place> places;  // by cell
    double wordWorth = 0;       // of any word that is long enough
};

#pragma once
#include "game/level/rules/LevelsModel.h"

class PieceView;

// Runs levels: which one is played, what counts in it, when it is over. Tiles and rules tell it whatever happens on the board.
class LevelController : public Owner {
public:
    static LevelController& getInstance() { return single<LevelController>(); }

    LevelsModel model;               // all levels
    std::string currentLevelID;      // whose window or board is open
    Ref<LevelModel> currLevelModel;  // being played
    bool isLevelEnded = false;

    // Each counts for the goal of its kind.
    void addPoints(int amount);
    void notifyPieceMatch(const PieceView& piece);  // a letter used up
    void notifyWordMatch(int length);               // costs a move
    void notifyBoxBroken(const PieceView& piece);
    void notifyBlueSpecialExplode(const PieceView& piece);
    void notifyGreenSpecialExplode(const PieceView& piece);
    void notifyMutatorExplode(const PieceView& piece);
    void notifyObjectFit(const PieceView& piece);  // a hat that left through an exit

    // Clears the moss on the ground of a cell.
    void destroyRemove(Cell grid);
    // Takes a layer off the moss over a tile.
    void destroyOverMoss(PieceView& piece);

    void checkLevelEnded();

private:
    void count(std::string_view goal, int amount = 1, char letter = 0);
};

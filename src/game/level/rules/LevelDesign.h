#pragma once
#include <stdexcept>
#include <string>
#include <vector>

#include "game/level/rules/LevelCell.h"
#include "game/level/rules/LevelGoalModel.h"
#include "game/level/rules/LevelMachineModel.h"
#include "game/level/rules/LevelObstacleModel.h"
#include "game/level/rules/LevelWalkerModel.h"

// What is wrong with a level file, and in which cell.
struct LevelError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// How a level is built, as its file says.
struct LevelDesign {
    // Opened as level `id`. Throws a LevelError when the level can't be played.
    static LevelDesign read(const std::string& id, const Value& file);

    std::string challengeType;        // of LevelChallengeType
    int challengeValue = 0;           // moves or seconds
    int challengeValueOriginal = -1;  // before it was made easier or harder; -1 as long as it wasn't
    std::vector<LevelGoalModel> vGoals;
    std::vector<int> vStarPoints;  // for one, two and three stars; not always rising
    int wordSize = 0;              // the least length of a word that counts for a goal of words

    std::vector<std::vector<LevelCell>> vvLayout;  // rows from the top; a row may go on beyond the board
    int col = 0, row = 0;                          // the board's size
    std::vector<LevelObstacleModel> vObstacleModel;
    std::vector<LevelWalkerModel> vWalker;

    std::vector<LevelMachineModel> levelMachine;
    int frogs = 0;
    int rainAmount = 0;  // tiles that one saucer rain changes
    int rainTurn = 0;    // words from one to the next; 0: there is none
    std::vector<std::string> rainType;

    std::string description;  // the designer's note

    // The cell, or one that is no part of the board where the board ends.
    const LevelCell& getCell(Cell grid) const;
    bool isOnBoard(Cell grid) const { return grid.x >= 0 && grid.y >= 0 && grid.x < col && grid.y < row; }

private:
    void deserializeLayout(const Value& rows);
    void deserializeGoals(const std::string& id, const Value& file);
    void addLateGoals(const std::string& id, const Value& file);
    void deserializeMachines(const Value& machines);
    void checkGoals() const;
};

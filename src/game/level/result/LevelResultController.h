#pragma once
#include <functional>

#include "game/level/rules/LevelModel.h"

// What follows the end of a level: a pause, the bonus or the empty board, and what the player takes away.
class LevelResultController : public Owner {
public:
    static LevelResultController& getInstance() { return single<LevelResultController>(); }

    void init(const Ref<LevelModel>& level);  // it is over
    void showResult();

    // Offers to go on with a lost level; the answer goes to LevelController::continueGame. Who is not asked has lost.
    static std::function<void()> createContinue;

private:
    void showMessage();
    void onWinShown();
    void leaveBoard();

    Ref<LevelModel> level;
};

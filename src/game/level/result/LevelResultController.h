#pragma once
#include <functional>

#include "engine/window/Backdrop.h"
#include "game/level/rules/LevelModel.h"

class LevelResultContinueView;
class MobileLevelResultView;

// What follows the end of a level: a banner and the bonus, or the empty board; then the result and the way on. Stars, gold and lives have
// been kept by then, whatever becomes of the rest.
class LevelResultController : public Owner {
public:
    static LevelResultController& getInstance() { return single<LevelResultController>(); }

    Ref<LevelResultContinueView> continueView;  // the offer to go on, while it is open
    Ref<MobileLevelResultView> view;            // the result, while it is open

    // Offers to go on with a lost level; the answer goes to LevelController::continueGame.
    static std::function<void()> createContinue;

    void init(const Ref<LevelModel>& level);  // it is over
    void showResult();
    // Takes away all that is left of the level.
    void destroyResult();

private:
    void showMessage();
    void onWinShown();
    void leaveBoard();

    void keepResult();
    void syncWithServer();
    void trackWin();
    void createResult();

    Ref<LevelModel> level;
    Ref<Backdrop> black;
};

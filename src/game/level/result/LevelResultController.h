#pragma once
#include <functional>

#include "game/level/rules/LevelModel.h"
#include "runtime/time/Calls.h"

class DisplayObject;
class LevelResultContinueView;
class MobileLevelResultView;

// What follows the end of a level: a banner and the bonus, or the empty board; then the result and the way on. Stars, gold and lives have
// been kept by then, whatever becomes of the rest.
class LevelResultController : public Owner {
public:
    static LevelResultController& getInstance() { return single<LevelResultController>(); }

    Ref<LevelResultContinueView> continueView;  // the offer to go on, while it is open
    Ref<MobileLevelResultView> view;            // the result, while it is open

    // Offers to go on with a lost level, for so much gold; the daily challenge asks a second time.
    void createContinue(const CallbackWith<bool>& callback, int cost, bool isDailyChallenge = false);
    // A robot that plays without windows hears of each offer here, and none opens.
    std::function<void()> onOfferToRobot;

    // The level is over. Without a message, its last tiles just get the time to score.
    void init(const Ref<LevelModel>& level, bool isShowMessage = true);
    void createBlack();  // darkens the landscape behind the board
    void showResult();
    void refreshContinuerTimer();  // the banner about missing gold has gone
    // Tells the server of a won level, with the best stars and the highest level as they are now.
    void saveLevel(const LevelModel& won);
    // Takes away all that is left of the level.
    void destroyResult();

private:
    void showMessage();
    void waitForScore();
    void onWinShown();
    void leaveBoard();

    void keepResult();
    void keepMapResult();
    void onLevelDataSaved(const Value& reply);
    void showStarGold();
    void createResult();
    void destroyData();

    Ref<LevelModel> level;
    Ref<const void> pictures;  // of the result, from the level's end on
    Ref<DisplayObject> black;
    TimedCall goldToShow;  // the top bar counts it up when the stars are seen to bring it
};

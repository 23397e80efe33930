#pragma once
#include "base/config/LevelEndless.h"
#include "game/level/flow/LevelsModel.h"
#include "runtime/time/Calls.h"

class LevelDisplay;
class LevelView;
class MobileLevelDetailView;
class PieceView;
class TimerObject;
struct TimerObjectEvent;

// Runs levels: which one is played, what counts in it, when it is over. Tiles and rules tell it whatever happens on the board.
class LevelController : public Owner {
public:
    static LevelController& getInstance() { return single<LevelController>(); }

    LevelsModel model;               // all levels
    std::string currentLevelID;      // whose window or board is open
    Ref<LevelModel> currLevelModel;  // opened last: its window is there, or its board, or neither any more
    Ref<LevelView> view;             // its board; none between levels
    Ref<LevelDisplay> data;          // the strip above it; it slides away with the board
    Ref<TimerObject> timerObject;    // counts down a level against time
    static constexpr bool& isEndless = LevelEndless::isEndless;
    bool isLevelEnded = false;  // also between levels, and until the player goes on after a loss
    bool holdsLife() const { return currLevelModel && currLevelModel->holdsLife; }

    // The player's results, [{level_id, stars, friends_unlocked}].
    void setUserInitData(const Value& results);

    // A map level's file; from the cache, after the first time. Nothing when it is broken: the loader has told where.
    static Value readFile(const std::string& id);
    // Gives the current level what its file says, in the language of now. It keeps what it has when the file is missing or broken.
    Ref<LevelModel> addDetailsToCurrentLevel();
    // Makes a level the current one, as its file has it. None when it can't be played.
    Ref<LevelModel> loadLevel(const std::string& id);
    // Does that, and opens its window over the map as soon as no popup is in the way. Once it is open, nothing happens.
    void showDetail(const std::string& id);
    Ref<MobileLevelDetailView> detail;  // that window
    void destroyDetail();               // at once

    // A level that no map has, from outside. None when it can't be played.
    Ref<LevelModel> setDetailsToLevel(const std::string& id, const Value& file);

    // Starts an attempt at the current level.
    void createLevel();
    // Takes its board away.
    void destroy();

    // Each counts for the goal of its kind.
    void addPoints(int amount);
    void notifyPieceMatch(const PieceView& piece);  // a letter used up
    void notifyWordMatch(int length);               // costs a move
    void notifyBoxBroken(const PieceView& piece);
    void notifyBlueSpecialExplode(const PieceView& piece);
    void notifyGreenSpecialExplode(const PieceView& piece);
    void notifyMutatorExplode(const PieceView& piece);
    void notifyObjectFit(const PieceView& piece);  // a hat that left through an exit

    // Moves or seconds, as they are and as they are shown.
    void setChallengeLeft(int left);

    // Clears the moss on the ground of a cell.
    void destroyRemove(Cell grid);
    // Takes a layer off the moss over a tile.
    void destroyOverMoss(PieceView& piece);

    // Whether the level is won or lost by now. A loss waits until the board is at rest, for what still falls may win it.
    void checkLevelEnded() { checkLevelEnded(false); }
    void checkLevelEndedIn(double seconds);
    // After a loss: on with it, for gold, or the end.
    void continueGame(bool goesOn);
    // Gives up a level that is still running.
    void quitLevel();

private:
    void onCloseLevelDetail();
    void onLanguageChange() { hasNewLanguage = true; }
    void setMoveBudget(LevelModel& level) const;
    void createBoard();
    void openBoard();
    void createTimer(int seconds, double delay);
    void onTimerTick(const TimerObjectEvent& event);
    void onTimerComplete(const TimerObjectEvent& event);
    void destroyTimer();

    LevelGoalModel* count(std::string_view type, int amount = 1, char letter = 0);
    // What stands or lies on a cell; a small text there tells it.
    void count(std::string_view type, Cell grid, char letter = 0);
    int getStarsAmount() const;
    void earnStars();
    void checkLevelEnded(bool force);
    void winLevel();
    void loseLevel(bool force);
    bool buyContinue();
    void askForContinueGold();
    void declineContinue();
    void finishLoss();

    TimedCall nextDetail, nextCheck, timerStart;
    bool hasNewLanguage = false;  // since the level's file was read: the board goes on as it is, and the next attempt is in that language
};

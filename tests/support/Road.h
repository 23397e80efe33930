#pragma once
#include "base/config/LevelGoalType.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/result/LevelResultController.h"
#include "meta/map/MobileMapScreen.h"
#include "tests/support/Guest.h"

// The steps from the map to a level's result, without the words in between.
namespace road {

inline LevelController& levels() { return LevelController::getInstance(); }
inline LevelResultController& result() { return LevelResultController::getInstance(); }
inline UserDataModel& player() { return UserDataController::getInstance().model; }
inline std::string screen() { return ScreenManager::getInstance().getCurrentScreenId(); }

inline void open(const std::string& level) {
    EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, level));
    ASSERT_TRUE(levels().detail);
    Steps::advance(1);
}
// From the level's window until the board takes touches.
inline void play() {
    press("$play");
    ASSERT_TRUE(wait([] { return screen() == Screen::GAME && levels().view && MobileMapScreen::isEnable; }));
}
inline void start(const std::string& level) {
    open(level);
    play();
}
// Level 7, with thirty vowels as its only goal.
inline LevelGoalModel& startWithVowels() {
    open("7");
    auto& goals = levels().currLevelModel->vGoals;
    goals.resize(1);
    goals[0].type = LevelGoalType::VOGAL;
    goals[0].amount = 30;
    play();
    return goals[0];
}
// All goals are met at once, with so many points.
inline void win(int points) {
    auto& level = *levels().currLevelModel;
    for (auto& goal : level.vGoals) goal.current = goal.amount;
    level.currentPoints = points;
    level.challengeCurrentValue = 1;  // the bonus is short
    levels().checkLevelEnded();
}
inline void lose() {
    levels().currLevelModel->setChallengeCurrentValue(0);
    levels().checkLevelEnded();
    ASSERT_TRUE(wait([] { return result().continueView != nullptr; }));
    Steps::advance(2);
}
inline void quit() {
    make<LevelQuitView>(true);
    Steps::advance(1);
    press("$ok");
}
inline void tryAgain() {
    press("LevelResultTryAgain.png");
    ASSERT_TRUE(wait([] { return levels().view && !levels().isLevelEnded && MobileMapScreen::isEnable; }));
}
// Until the result stands still and its gold has arrived.
inline void waitForResult() {
    ASSERT_TRUE(wait([] { return result().view != nullptr; }, 40));
    Steps::advance(4);
}

}

#pragma once
#include "base/config/LevelMode.h"
#include "harness/Traveller.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceController.h"
#include "tests/support/Road.h"

// The side modes by touches alone.

inline LevelModel& playedLevel() { return *road::levels().currLevelModel; }

// As soon as it is there, uncovered, and has come to rest.
inline void pressSoon(std::string_view button, double seconds = 60) {
    const auto isInReach = [&] {
        const auto* const found = findButton(button);
        const auto* hit = found ? Stage::get().objectAt(middleOf(*found)) : nullptr;
        while (hit && hit != found) hit = hit->parent();
        return hit != nullptr;
    };
    ASSERT_TRUE(wait(isInReach, seconds)) << "no button " << button;
    Steps::advance(1);
    press(button);
}

// It takes touches, and the top bar doesn't cover its moves and goals.
inline bool reachBoard() {
    const auto& bar = *UserInterfaceController::getInstance().view->sprite;
    return wait([&] { return road::levels().view && !road::levels().isLevelEnded && MobileMapScreen::isEnable && !bar.parent(); });
}

// Until it is won, or the last move is spent.
inline void playToTheEnd(Robot::Skill skill = Robot::strong) {
    ASSERT_TRUE(reachBoard());
    Traveller traveller(skill);
    while (!road::levels().isLevelEnded) {
        traveller.goOn();
        wait([] { return road::levels().isLevelEnded; }, playedLevel().isGameOver() ? 5 : 0);
    }
}

// With moves enough that luck has no part in it.
inline void winLevel() {
    ASSERT_TRUE(reachBoard());
    road::levels().setChallengeLeft(99);
    Robot robot(Robot::strong);
    while (!playedLevel().goalsAchieved()) ASSERT_TRUE(robot.playWord());
    road::levels().setChallengeLeft(0);  // no long bonus
}

// With two moves and a goal beyond reach, up to the offer to go on.
inline void loseLevel() {
    ASSERT_TRUE(reachBoard());
    playedLevel().vGoals.front().amount = 999'999;
    road::levels().setChallengeLeft(2);
    playToTheEnd();
    ASSERT_TRUE(wait([] { return road::result().continueView != nullptr; }));
    Steps::advance(2);
}

// The mode has left nothing behind: the player's own level can be won, and counts.
inline void expectMapLevelCounts() {
    const int level = road::player().maxLevel;
    Traveller(Robot::strong).travelTo(level + 1);
    EXPECT_GT(road::levels().model.getLevelModelByID(std::to_string(level))->maxStars, 0);
    EXPECT_EQ(LevelMode::current(), LevelMode::map);
}

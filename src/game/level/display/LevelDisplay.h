#pragma once
#include <string_view>

#include "runtime/display/Container.h"

class LevelGoalModel;

// What stands beside a board and shows how the level is going: the phone's strip, or the panel of the mouse interface. The level's flow
// tells it everything; it decides nothing.
class LevelDisplay : public Owner {
public:
    virtual void refreshPoints(int points) = 0;
    virtual void refreshGoal(const LevelGoalModel& goal) = 0;
    virtual void refreshChallenge(int left) = 0;   // moves or seconds
    virtual void addWord(std::string_view) {}      // has been found
    virtual void lightWord(int) {}                 // of the day, from 0
    virtual Point getChallengeMiddle() const = 0;  // on the stage: where the moves are that make coloured tiles after a win

    virtual void setIndex() {}  // above the board
    virtual void hide() {}      // slides away
    virtual void destroy() = 0;

    // The owl of every tenth level comes with the first move, and is beaten with the last.
    virtual void showBoss() {}
    virtual void bossLost() {}
    virtual void destroyPowerButton(bool /*isHide*/ = false) {}  // that sells moves before the level is lost

    const Ref<Container> sprite = make<Container>();
};

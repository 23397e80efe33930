#pragma once
#include "runtime/display/Container.h"

class Clip;
class LevelModel;

// The banner that opens a level and says what to do. When it has gone, by itself or after a tap, the play begins.
class LevelGoal : public Owner {
public:
    explicit LevelGoal(const LevelModel& level);
    void build();
    void destroy();

private:
    void setGoals(const LevelModel& level);
    void onTouch(const Touch& touch);
    void skip();
    void leave(double seconds);

    const int number;
    const bool isBoss;  // of the level
    const Ref<Clip> content;
    const Ref<DisplayObject> black;  // behind it
    bool isTweenComplete = false;    // it has dropped in
    bool isLeaving = false;
};

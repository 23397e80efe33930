#pragma once
#include <string>

#include "runtime/core/Owner.h"

class Clip;
class Container;
class LevelGoalModel;

// One goal beside the board: its icon, and "3/10".
class LevelDataGoalView {
public:
    LevelDataGoalView(Container& parent, const LevelGoalModel& goal, int wordSize, double y);

    void refreshValue(const LevelGoalModel& goal) const;  // another goal changes nothing

    const Ref<Clip> content;

private:
    const std::string type;
    const char letter;
};

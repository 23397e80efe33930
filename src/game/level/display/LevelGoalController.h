#pragma once
#include <map>
#include <string>

#include "runtime/display/Geometry.h"
#include "runtime/time/Calls.h"

// Tells over the board what has just counted for a goal: "3 letters". What follows quickly is counted together.
class LevelGoalController : public Owner {
public:
    static LevelGoalController& getInstance() { return single<LevelGoalController>(); }

    // One more thing of that LevelGoalType, at a point of the stage.
    void addVisualRegister(std::string_view type, Point position);

private:
    struct Register {
        int amount = 0;
        Point position;
        TimedCall show;
    };
    void show(const std::string& type);

    std::map<std::string, Register> registers;
};

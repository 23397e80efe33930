#pragma once
#include "base/config/ABTestController.h"

// From now on the player is in this group of an experiment, and in no other experiment. An empty group is none.
inline void joinGroup(std::string_view test, const std::string& group) {
    ABTestController::getInstance().model.tests = {{std::string(test), group}};
}

#pragma once
#include <string>

struct TutorialPowerText {
    // What helps with a goal of that type: how to play it, and from highest level 21 on which power to use.
    static std::string getText(std::string_view goal, int maxLevel);
};

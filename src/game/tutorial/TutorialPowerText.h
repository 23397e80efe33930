#pragma once
#include <string>

struct TutorialPowerText {
    // What helps with the first goal of the level being played: how to play it, and from highest level 21 on which power to use. Empty when
    // there is nothing to say.
    static std::string getText();
};

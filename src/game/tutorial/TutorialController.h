#pragma once
#include <algorithm>
#include <array>

#include "game/tutorial/MobileTutorialLevel.h"

// The lessons that levels begin with.
class TutorialController : public Owner {
public:
    static TutorialController& getInstance() { return single<TutorialController>(); }

    Ref<MobileTutorialLevel> level;  // running

    static bool hasTutorial(int level) {
        constexpr std::array LEVELS = {1, 2, 4, 6, 9, 10, 11, 14, 21, 29, 97, 201};
        return std::find(LEVELS.begin(), LEVELS.end(), level) != LEVELS.end();
    }
};

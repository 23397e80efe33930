#pragma once
#include <string_view>

#include "game/tutorial/MobileTutorialLevel.h"

struct TutorialFactory {
    // A new lesson for the level; none when it has none, or is played in a side mode.
    static Ref<MobileTutorialLevel> getTutorialLevelByNumber(int number);
};

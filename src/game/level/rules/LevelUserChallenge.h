#pragma once
#include "base/config/LevelNumber.h"

// A level that the map opens by itself, once.
struct LevelUserChallenge {
    static inline int level = -1;
    static int getSectionID() { return LevelNumber::getSectionID(level); }
};

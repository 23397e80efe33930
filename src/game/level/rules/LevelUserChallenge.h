#pragma once

// A level that the map opens by itself, once.
struct LevelUserChallenge {
    static inline int level = -1;
    static int getSectionID() { return 1 + (level - 1) / 10; }
};

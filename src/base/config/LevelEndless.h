#pragma once

struct LevelEndless {
    static inline bool isEndless = false;  // the endless challenge is on; see LevelGlobal
};

#pragma once

struct DailyChallengeUtil {
    static inline int currentLevel = 1;  // the stage being played, 1 to 3
};

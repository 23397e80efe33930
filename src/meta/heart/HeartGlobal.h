#pragma once

// How things stood when the lives window was last asked for.
struct HeartGlobal {
    static inline int LIVES = 0;  // with the one that a running level has taken
    static inline int COINS = 0;
    static inline bool PURCHASE = false;
};

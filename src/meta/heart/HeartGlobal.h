#pragma once

// How things stood when the lives window was last asked for.
struct HeartGlobal {
    static inline int LIVES = 0;  // with the one that a running level has taken
    // Nothing reads these two at present.
    static inline int COINS = 0;
    static inline bool PURCHASE = false;
};

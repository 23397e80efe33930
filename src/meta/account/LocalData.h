#pragma once
#include "runtime/value/Value.h"

// The player as this device knows him: a guest, with all that was reached here.
struct LocalData {
    static inline bool initialized = false;

    static inline bool loadingFacebook = false;  // the start-up is logging in with the social network

    // Builds the guest's data and hands it to whoever keeps it, once.
    static void init();

    // Fills the table of levels with the stars and points that the device has; from then on they are kept there.
    static void loadLevels(int first = 1);
    static Value inventory();  // [{itemId, quantity}]
};

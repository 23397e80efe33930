#pragma once
#include "runtime/value/Value.h"

// The player as this device knows him: a guest, with all that was reached here.
struct LocalData {
    static inline bool initialized = false;

    // While the start-up logs in with the social network, and since it found a login.
    static inline bool loadingFacebook = false, loadedFacebook = false;

    // Builds the guest's data and hands it to whoever keeps it, once. Nobody counts as logged in afterwards.
    static void init();

    // Fills the table of levels with the stars and points that the device has; from then on they are kept there.
    static void loadLevels(int first = 1);
    static Value inventory();  // [{itemId, quantity}]

    // Earlier versions noted what an account had when the server went away, and told it the difference later. That becomes rows now.
    static void queueOldLedger();
};

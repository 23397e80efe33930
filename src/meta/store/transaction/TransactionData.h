#pragma once

struct TransactionData {
    static inline bool isGoldOpened = false;  // a window of the store is open: a request for gold buys it at once
    static inline bool purchasing = false;    // the phone's store has been asked, and its window may cover the game
};

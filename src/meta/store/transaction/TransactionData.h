#pragma once

struct TransactionData {
    static inline bool purchasing = false;  // the store's own window is open, and has put the game into the background
};

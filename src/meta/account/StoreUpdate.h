#pragma once

// Brings the key-value store of an earlier version up to date, once.
struct StoreUpdate {
    static void run();
};

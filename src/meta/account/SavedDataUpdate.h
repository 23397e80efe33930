#pragma once

// Brings a key-value store of before 27 December 2026, when it had no version, up to date, once.
struct SavedDataUpdate {
    static void run();
};

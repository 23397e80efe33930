#pragma once
#include <string>

struct LevelUtil {
    static inline int CONTINUE_COST = 500;  // gold, of the continue on offer

    // Levels beyond the last file are played from files 301 to 1100, over and over.
    static std::string getLevelFile(const std::string& id);

    // Takes a player who has won a section's last level into the next section, as soon as there is one.
    static void adjust();

    // Who has won the last level of a section goes on to the next one.
    static void reAdjustForNewSection(int level, int section);
    static void adjustForSecionLimit(int section);
};

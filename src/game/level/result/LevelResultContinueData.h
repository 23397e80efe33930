#pragma once
#include <string>

class LevelModel;

// What it costs to go on with a lost level, what that brings, and how near the player was.
struct LevelResultContinueData {
    static constexpr int MOVES = 3, SECONDS = 20;
    // Seconds on a level against time; no more moves than a short one began with.
    static int getGain(const LevelModel& level);

    static inline int cont = 0;  // offers in this level so far: each is dearer than the last one

    // Then the next offer is free, in whichever run of the game it comes.
    static void setWatchedVideo();

    static bool getWatched();  // and forgets it

    static int getCostValue(bool canBeZero = true);  // in gold bars; a free offer uses the video up

    // By the count of a level's only goal. The offer goes by LevelAlmostWinUtil, which also looks at the board.
    static bool isSoClose(const LevelModel& level);
    static std::string getSoCloseText();

    // "Only 2 boxes to go!", "Only 1 S tile to go!"
    static std::string getMessageByLevel(const LevelModel& level);
};

#pragma once
#include <functional>

// What kind of level is being played. Whoever opens a side mode sets its flag, whoever opens a level of the map clears all but the first.
struct LevelGlobal {
    static inline bool isNewDailyChallenge = false;  // a stage of the daily challenge; the map clears it
    static inline bool isDailyChallenge = false;     // the words of the day
    static inline bool isDailyChallengeComplete = false;
    static inline bool isVersus = false;              // against a friend
    static inline bool isChristmas = false;           // a seasonal event
    static constexpr int DAILY_CHALLENGE_PLAYS = 10;  // moves, with the words of the day and against a friend

    static inline bool isLevelEditor = false;  // nobody sets it
    static inline std::function<void()> levelEditorCallback;
};

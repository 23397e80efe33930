#pragma once
#include <functional>

// The flags of the side modes. LevelMode sets and reads them: a mode is on from its entry until the window of a map level opens.
struct LevelGlobal {
    static inline bool isNewDailyChallenge = false;  // a stage of the daily challenge; the map clears it
    static inline bool isDailyChallenge = false;     // the words of the day
    static inline bool isDailyChallengeComplete = false;
    static inline bool isVersus = false;              // against a friend
    static inline bool isChristmas = false;           // a seasonal event
    static constexpr int DAILY_CHALLENGE_PLAYS = 10;  // moves, with the words of the day and against a friend

    // A board without a frame, for the classic layer: nine tiles fill the width of the screen. Set with every board.
    static inline double PIECE_SCALE_PCT = 0;     // from the art to the screen
    static inline double PIECE_SCALE_NUMBER = 0;  // a tile in pixels
    static inline double PIECE_BASE_Y = 0;        // where the first row begins; never read

    static inline bool isLevelEditor = false;  // nobody sets it
    static inline std::function<void()> levelEditorCallback;
};

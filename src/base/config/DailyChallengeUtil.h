#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "runtime/time/LocalTime.h"

// What the daily challenge knows: its day, that day's three levels, the stage that the player has got to, and whether the challenge is won.
// It stays that day's while it is played, also after midnight.
struct DailyChallengeUtil {
    static constexpr int FINISHED = 4;                              // the stage after the third
    static constexpr std::string_view COOKIE = "daily_challenge_";  // and the day's id: the key of its mark in the store

    static inline int currentLevel = 1;                         // the stage to play next; only FINISHED outlives a run of the game
    static inline bool shouldCreateContinue = false;            // who declines the offer to go on is asked once more
    static inline bool cameFromDailyChallengeContinue = false;  // nothing asks at present

    static LocalTime getDay();
    static bool isOver();                        // whether another day has begun
    static std::string getDailyId();             // 201715 on 5 January 2017
    static int getFrameByCurrentDay();           // of the clips that have one for each weekday: 1 on Sunday
    static int week_num(const LocalTime& date);  // 0 on the first seven days of a month
    static std::array<int, 3> getLevels();       // of the map, that the day's stages play
    static bool usesLevel(int level);            // whether a stage of any day plays it, also for those who know little yet

    static bool isFinished();
    static void updateCurrentLevelFromCookie();  // on the map: from now on it is today's
    static void saveLevelToCookie(int level);

    // "CHALLENGE_START", "CHALLENGE_WIN" or "CHALLENGE_LOSE", of the current stage.
    static void sendDailyChallengeAnalyticsData(const std::string& type);

private:
    static inline std::optional<LocalTime> day;  // none before the map was first shown
};

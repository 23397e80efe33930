#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "runtime/time/LocalTime.h"

// The daily challenge: its day, that day's three levels, the stage that the player has reached, and whether the challenge is won. A
// challenge that is being played keeps its day after midnight.
struct DailyChallengeUtil {
    static constexpr int FINISHED = 4;                              // the stage after the third
    static constexpr std::string_view COOKIE = "daily_challenge_";  // followed by the day's id: the key under which a win is saved

    static inline int currentLevel = 1;                         // the stage to play next; only FINISHED is saved
    static inline bool shouldCreateContinue = false;            // a player who declines the offer to go on is asked once more
    static inline bool cameFromDailyChallengeContinue = false;  // never read

    static LocalTime getDay();
    static bool isOver();                        // whether another day has begun
    static std::string getDailyId();             // 201715 on 5 January 2017
    static int getFrameByCurrentDay();           // of the clips that have one for each weekday: 1 on Sunday
    static int week_num(const LocalTime& date);  // 0 on the first seven days of a month
    static std::array<int, 3> getLevels();       // the map levels that the day's stages use
    static bool usesLevel(int level);            // true when any day's challenge uses this map level; players meet it there early

    static bool isFinished();
    static void updateCurrentLevelFromCookie();  // called between two tries: switches to today's challenge
    static void saveLevelToCookie(int level);    // sets the stage to play next

    // "CHALLENGE_START", "CHALLENGE_WIN" or "CHALLENGE_LOSE", of the current stage.
    static void sendDailyChallengeAnalyticsData(const std::string& type);

private:
    static inline std::optional<LocalTime> day;  // none before the map was first shown
};

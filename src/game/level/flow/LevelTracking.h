#pragma once
#include <string_view>

#include "base/analytics/MixpanelUtil.h"

class LevelModel;

// Tells the server and the analytics how an attempt at a level goes. Nothing waits for an answer.
namespace LevelTracking {

// A new attempt: it gets its id, from the server for those who are logged in.
void trackLevelCreated(LevelModel& level);
void trackLevelStart(const LevelModel& level);                       // its board is there
void trackPlays(const LevelModel& level);                            // the moves left have changed
void trackTouch(LevelModel& level);                                  // of a tile; only the first one is told
void trackButton(const LevelModel& level, std::string_view button);  // that starts it: "play", "tryagain"
void trackContinue(const LevelModel& level, std::string_view reason, int price);

void trackLevelWin(const LevelModel& level);
void trackLevelLost(const LevelModel& level);  // and the offer to go on was declined
void trackLevelQuit(const LevelModel& level);
void logEnd(std::string_view outcome, const LevelModel& level);  // with its goals, in the server's log

TrackedLevel describe(const LevelModel& level);

}

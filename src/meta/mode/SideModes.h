#pragma once
#include <string>

#include "runtime/core/Callback.h"

class LevelModel;

// What the side modes do at the turns of a level. The level flow tells each turn here and knows no mode's windows; which rules a mode
// plays by is in LevelMode. A mode starts a level so: LevelMode::enter, setDetailsToLevel, currentLevelID, the game's screen.
namespace SideModes {

// The game's screen has opened. True when the mode shows a window of its own first, which starts the levels.
bool showLobby();
void closeLobby();                                                // the screen goes, whoever has asked for that
constexpr std::string_view BACKGROUND_MOVIE = "game_endless_01";  // of the modes that have none of their own
// The movie whose clip "background" stands behind the board, once it is loaded; empty for a picture of the map.
std::string getBackgroundMovie(const LevelModel* level);
int getShownNumber(const LevelModel& level);  // by which the player knows it; 0 when it has none

void onWordPlayed(const std::string& word);
// The moment that it is certain: what the win has earned is kept now.
void onLevelWon(const LevelModel& level);
// The offer to go on is about to open.
void onLevelLost();
// The offer was declined. True when the mode makes one of its own.
bool askAgain();
// The level is lost for good, or was quit. True when the mode leads on from there, without any result.
bool leaveLostLevel();

// Two seconds after the board has gone, where LevelMode::hasOwnResult. It takes away what is left of the level by destroyResult.
void showOwnResult(const LevelModel& level);
std::string getResultTitle(const LevelModel& level);  // "Level 7"
// The button of a won level's result window. The mode calls back when the player may go.
void leaveResult(const Callback& toMap);

// The map is back, and gets its own records again.
void onMapShown();

// What a purchase is told to be for, in the server's history; empty where the mode has nothing to say.
std::string getPurchaseContext();

}

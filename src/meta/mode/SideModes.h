#pragma once
#include <string>

#include "runtime/core/Callback.h"

class LevelModel;

// What the side modes do when a level begins, is won or is lost. The level flow calls these functions and knows no mode's windows; the
// rules of each mode are in LevelMode. A mode starts a level so: LevelMode::enter, LevelController's setDetailsToLevel and currentLevelID,
// the game's screen.
namespace SideModes {

// The game's screen has opened. True when the mode shows a window of its own first, which starts the levels.
bool showLobby();
void closeLobby();                                                // closes that window when the player leaves the game's screen
constexpr std::string_view BACKGROUND_MOVIE = "game_endless_01";  // of the modes that have none of their own
// The movie whose clip "background" stands behind the board, once it is loaded; empty for a picture of the map.
std::string getBackgroundMovie(const LevelModel* level);
int getShownNumber(const LevelModel& level);  // by which the player knows it; 0 when it has none

void onWordPlayed(const std::string& word);
// Called as soon as the win is certain: saves what it has earned.
void onLevelWon(const LevelModel& level);
// The offer to go on is about to open.
void onLevelLost();
// The offer was declined. True when the mode makes one of its own.
bool askAgain();
// The level is lost for good, or was quit. True when the mode leads on from there, without any result.
bool leaveLostLevel();

// Called when the board has gone, where LevelMode::hasOwnResult. The mode calls destroyResult to remove the rest of the level.
void showOwnResult(const LevelModel& level);
std::string getResultTitle(const LevelModel& level);  // "Level 7"
// The button of a won level's result window. The mode calls back when the player may go.
void leaveResult(const Callback& toMap);

// The map is shown again: forgets the mode's levels, pays a prize that it still owes, and ends the daily and the versus mode.
void onMapShown();

// The reason for a purchase in the server's history; empty where the mode gives none.
std::string getPurchaseContext();

}

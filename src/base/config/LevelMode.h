#pragma once
#include <optional>

// Which kind of level is being played, and what follows from that. The flags of the side modes are read here and nowhere else: rules,
// level flow and windows ask a question by its name. What a mode does at the turns of a level is in SideModes.
namespace LevelMode {

enum Kind {
    map,      // a level of the road
    daily,    // one of the three stages of the daily challenge
    words,    // the words of the day
    versus,   // against a friend
    season,   // the seasonal event
    endless,  // generated levels, one after the other
};

Kind current();
inline bool is(Kind kind) { return current() == kind; }
// Sets the flag of a mode and clears those of all others.
void enter(Kind kind);

// The start.
bool hasOwnRecords();  // they stand before the map's records of the same id
bool hasFixedMoves();  // LevelGlobal::DAILY_CHALLENGE_PLAYS, whatever the record says
bool costsLife();
bool hasLessons();
bool hasOwl();  // on every tenth level
bool showsGoalBanner();
bool showsGoalMarkers();  // the small texts that rise from the board
// Moves above the record's budget, where the mode decides that instead of the player's losses.
std::optional<int> getSpareMoves();

// The board.
bool dealsEasyLetters();
bool dealsDayLetters();  // only those of the words that are still to be found
bool acceptsDayWords();  // also those that the dictionary lacks
bool hasPinkTiles();     // before the road has brought them
bool hasSeasonalLook();  // goal icons and the letters of bombs
bool showsHatExits();
std::optional<int> getBombCount();  // of every bomb, in place of the record's

// The end.
std::optional<bool> isWon();  // where the mode decides that instead of the level's goals
bool offersContinue();
bool tellsNearWin();
bool raisesPriceAtOffer();  // otherwise a continue gets dearer only when one is bought
bool hasBonus();            // moves that are left become coloured tiles
bool countsOnMap();         // highest level, stars and their gold, the server's record
bool hasOwnResult();        // in place of the result window
bool hasRanking();          // under the result window

}

/*
 * Derives the mode of the present level from the flags of the side modes and answers all questions
 * about its rules from that. Nothing is stored here: each question reads the flags again, so an
 * answer changes as soon as enter() has run. The map has no flag of its own; it is what remains
 * when none is set. Where an answer is optional, an empty one leaves the decision to the caller's
 * usual rule.
 */
#include "base/config/LevelMode.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelEndless.h"
#include "base/config/LevelGlobal.h"

namespace LevelMode {

namespace {

// Holds references to the flags, not copies, so reading and writing through a row reaches
// LevelGlobal and LevelEndless themselves. A new side mode needs a row here, or current() can't
// report it.
constexpr struct {
    Kind kind;
    bool& flag;
} FLAGS[] = {
    {daily, LevelGlobal::isNewDailyChallenge}, {words, LevelGlobal::isDailyChallenge}, {versus, LevelGlobal::isVersus},
    {season, LevelGlobal::isChristmas},        {endless, LevelEndless::isEndless},
};

// True if the present mode is one of those given; each comparison asks current() anew until one
// fits.
bool isAnyOf(auto... kinds) { return (is(kinds) || ...); }

int stage() { return DailyChallengeUtil::currentLevel; }

}

// The order of the rows decides if several flags are set: with both the daily and the versus flag
// on, the answer is daily.
Kind current() {
    for (const auto& mode : FLAGS) {
        if (mode.flag) return mode.kind;
    }
    return map;
}

// Since map has no row, enter(map) matches none and clears all five flags.
void enter(Kind kind) {
    for (const auto& mode : FLAGS) mode.flag = mode.kind == kind;
}

bool hasOwnRecords() { return isAnyOf(daily, words, versus, season); }
bool hasFixedMoves() { return isAnyOf(words, versus); }
bool costsLife() { return !isAnyOf(versus, endless); }
bool hasLessons() { return !isAnyOf(words, versus); }
bool hasOwl() { return isAnyOf(map, daily, season); }
bool showsGoalBanner() { return !is(versus); }
bool showsGoalMarkers() { return !isAnyOf(words, versus); }

// Zero isn't the same as empty: stages 2 and 3 of the daily challenge fix the spare moves at 0,
// while other modes give no answer. Stage 1 gives 3.
std::optional<int> getSpareMoves() {
    if (!is(daily)) return {};
    return stage() == 1 ? 3 : 0;
}

bool dealsEasyLetters() { return is(daily) && stage() == 1; }
bool dealsDayLetters() { return is(words) && !LevelGlobal::isDailyChallengeComplete; }
bool acceptsDayWords() { return is(words); }
bool hasPinkTiles() { return is(season); }
bool hasSeasonalLook() { return is(season); }
bool showsHatExits() { return !is(words); }

// With 10 plays a bomb starts at 11.
std::optional<int> getBombCount() {
    if (!is(versus)) return {};
    return LevelGlobal::DAILY_CHALLENGE_PLAYS + 1;  // more than the moves, so no bomb explodes
}

// An empty answer means that the level's goals decide; false is a firm answer, not a missing one.
std::optional<bool> isWon() {
    if (is(versus)) return false;  // only the points count
    if (is(words)) return LevelGlobal::isDailyChallengeComplete;
    return {};
}

bool offersContinue() { return !is(versus); }
bool tellsNearWin() { return !isAnyOf(words, versus); }
// In the daily challenge this holds for the first stage alone, in the other modes throughout.
bool raisesPriceAtOffer() { return !is(daily) || stage() == 1; }
bool hasBonus() { return isAnyOf(map, daily, season); }
bool countsOnMap() { return is(map); }
bool hasOwnResult() { return isAnyOf(daily, versus, endless); }
bool hasRanking() { return isAnyOf(map, words); }

}

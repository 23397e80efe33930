/*
 * Runs the clock of the automatic hint and counts what became of it. start() arms a timer, which
 * calls giveHint(); that shows the hint, or arms the timer again while the board is busy.
 * countWord() notes words made with hinted tiles and starts the next wait, and saveHit() sends the
 * counts at the end of a level. `canStart` keeps two starts at least a second apart.
 */
#include "game/power/PieceHelperUtil.h"

#include "base/config/ABTestController.h"
#include "base/net/GameRequestController.h"
#include "base/player/PowerNames.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/power/HelpPower.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Log.h"

namespace PieceHelperUtil {
namespace {

// Milliseconds.
constexpr double SHORT_WAIT = 5000, LONG_WAIT = 10000;  // until the hint
constexpr double SHOWN = 3000;                          // until it disappears again, in some test groups
// RETRY is the wait when the board is busy, GUARD the time for which `canStart` stays false.
constexpr double RETRY = 1000, GUARD = 1000;

TimedCall timer;
GameRequestController::HintUse counts;  // `appeared` and `used` since the last record, the others since the game was started

// Whether the player is in one of these groups, each a letter.
bool isIn(std::string_view groups) {
    const auto group = ABTestController::getInstance().getTestGroup(TEST);
    // The length matters: an empty group would be found in any string.
    return group.size() == 1 && groups.find(group) != groups.npos;
}

// Group A gets no hints, and neither does a player without a group.
bool isOn() { return !ABTestController::getInstance().getTestGroup(TEST).empty() && !isIn("A"); }

void giveHint();

void arm(double wait) {
    if (!canStart || !isOn() || LevelController::getInstance().isLevelEnded) return;
    if (const auto& lesson = TutorialController::getInstance().level; lesson && !lesson->allowsHint()) return;
    // At most one hint is pending, as a new start replaces the old wait.
    clear();
    canStart = false;
    // Start this timer first: a retry after the same second then finds `canStart` true.
    auto* const owner = &PowersController::getInstance();
    timeout(GUARD, {owner, [] { canStart = true; }});
    timer = timeout(wait, {owner, giveHint});
    trace("[HINT] start timer");
}

void giveHint() {
    auto& powers = PowersController::getInstance();
    if (LevelController::getInstance().isLevelEnded || !BasicPower::board()) return;
    // A hint needs resting tiles, no popup and no power being aimed. Otherwise it is put off and
    // not dropped.
    if (!BasicPower::isBoardAtRest() || Popup::isAnyOpen() || powers.isAiming()) {
        trace("[HINT] has piece moving, try again in 1s");
        return arm(RETRY);
    }
    trace("[HINT] give hint");
    // Run directly and not through selectPower(), so nothing is paid and nothing counts as
    // selected.
    powers.executePower(nullptr, PowerNames::GET_HELP);
    counts.appeared++;
    if (isIn("DE")) timeout(SHOWN, {&powers, HelpPower::unhelpAll});
}

}

// Group C waits 10 seconds and D only 5, but D's hint vanishes after 3. E has both the long wait
// and the vanishing.
void start() { arm(isIn("CE") ? LONG_WAIT : SHORT_WAIT); }

// Stops the wait for the hint only; the guard runs on and sets `canStart` later.
void clear() { timer.cancel(); }

void countWord(const std::vector<Ref<PieceView>>& word) {
    const int hinted = int(std::count_if(word.begin(), word.end(), [](auto& piece) { return MobilePieceView::of(*piece).wasHelp; }));
    if (hinted == 0) return;
    counts.used++;
    counts.plays++;
    counts.amountUseful += hinted;
    // The tiles that the player found alone: a word of 5 with 3 hinted adds 3 to `amountUseful`
    // and 2 here.
    counts.amount += int(word.size()) - hinted;
    // All marks go, also those of tiles left out of the word, so that one hint isn't counted for
    // two words.
    for (const auto& piece : BasicPower::board()->levelPieces->vPieces()) MobilePieceView::of(*piece).wasHelp = false;
    start();
}

void saveHit(bool isVictory) {
    if (!isOn()) return;
    counts.victory = isVictory;
    GameRequestController::getInstance().saveHintLog(LevelController::getInstance().currLevelModel->number, counts);
    counts.appeared = 0;
    counts.used = 0;
}

}

/*
 * Turns a booster's name into a series of delayed steps on the board. execute picks the effect and
 * returns at once; the steps run later, registered with the board, and read its state at that
 * moment. A name that is not listed does nothing.
 */
#include "game/booster/BoosterUtil.h"

#include "base/player/BoosterNames.h"
#include "engine/sound/SoundController.h"
#include "engine/time/TimerObject.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "runtime/core/Random.h"

namespace {

// `step` for so many times, the first after `first` seconds.
void repeat(LevelView& board, int times, double first, double between, const std::function<void()>& step) {
    // Three times from 0.1 with 0.5 between gives steps at 0.1, 0.6 and 1.1 seconds.
    for (int i = 0; i < times; i++) delayedCall(first + between * i, {&board, step});
}

// Adds to the value as it is now, so three steps give three moves even when one was used in
// between.
void addMove(LevelView& board) { LevelController::getInstance().setChallengeLeft(board.model->challengeCurrentValue + 1); }

void addSeconds(LevelView& board) {
    auto& levels = LevelController::getInstance();
    const auto& timer = levels.timerObject;
    // The timer may not exist yet. Each step then tries again by itself every 0.1 seconds, so none
    // of the added time is lost.
    if (!timer) {
        delayedCall(0.1, {&board, [&board] { addSeconds(board); }});
        return;
    }
    // Raises max and sets current to the new max, so time that has already run is given back: max
    // 60 and current 58 both become 65. Four steps take a max of 60 to 80.
    timer->current = timer->max += 5;
    levels.data->refreshChallenge(timer->current);
}

void delayBombs(LevelView& board) {
    // Looks for the bombs anew at each of the three steps, so a bomb that is there throughout
    // gains 3.
    for (const auto& piece : board.levelPieces->vPieces()) {
        if (!piece->isBomb()) continue;
        piece->timerBomb++;
        MobilePieceView::of(*piece).showChange();
    }
}

void color(LevelView& board, PieceModel::Color color, double first, std::initializer_list<double> sounds) {
    repeat(board, 3, first, 0.5, [&board, color] {
        // Each is picked in its turn: none that a word or another booster has just taken.
        auto pieces = board.levelPieces->vPieces();
        // Filters a copy of the list; the board keeps its pieces, and the chosen one is changed
        // through its pointer.
        std::erase_if(pieces, [](auto& piece) { return !piece->canBecomeSpecial(); });
        // With no fitting piece left the step is dropped, so fewer than three may turn.
        if (pieces.empty()) return;
        pieces[size_t(Random::rules().below(int(pieces.size())))]->turnToSpecial(color);
    });
    // The sounds keep their own times and do not depend on whether a step found a piece.
    for (const double seconds : sounds) delayedCall(seconds, {&board, [] { SoundController::getInstance().playSoundFX("sPowerWend"); }});
}

}

void BoosterUtil::execute(std::string_view name, LevelView& board) {
    if (name == BoosterNames::EXTRA_MOVES) repeat(board, 3, 0.1, 0.1, [&board] { addMove(board); });
    if (name == BoosterNames::EXTRA_TIME) repeat(board, 4, 0.1, 0.1, [&board] { addSeconds(board); });
    if (name == BoosterNames::EXTRA_BOMB_MOVES) repeat(board, 3, 0.1, 0.5, [&board] { delayBombs(board); });
    if (name == BoosterNames::EXTRA_BLUE_PIECES) color(board, PieceModel::Color::blue, 0.2, {0.2, 0.8, 1.2});
    if (name == BoosterNames::EXTRA_GREEN_PIECES) color(board, PieceModel::Color::green, 0.1, {0.1, 0.6, 1.1});
}

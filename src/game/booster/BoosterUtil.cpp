#include "game/booster/BoosterUtil.h"

#include "data/SoundController.h"
#include "data/TimerObject.h"
#include "game/booster/BoosterNames.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "runtime/core/Random.h"

namespace {

// `step` for so many times, the first after `first` seconds.
void repeat(LevelView& board, int times, double first, double between, const std::function<void(int)>& step) {
    for (int i = 0; i < times; i++) delayedCall(first + between * i, {&board, [=] { step(i); }});
}

void addMove(LevelView& board) { LevelController::getInstance().setChallengeLeft(board.model->challengeCurrentValue + 1); }

void addSeconds(LevelView& board) {
    const auto& timer = LevelController::getInstance().timerObject;
    if (!timer) {
        delayedCall(0.1, {&board, [&board] { addSeconds(board); }});
        return;
    }
    timer->current = timer->max += 5;
}

void delayBombs(LevelView& board) {
    for (const auto& piece : board.levelPieces->vPieces()) {
        if (piece->isBomb()) piece->timerBomb++;
    }
}

void color(LevelView& board, PieceModel::Color color) {
    auto pieces = board.levelPieces->vPieces();
    std::erase_if(pieces, [](auto& piece) { return !piece->canBecomeSpecial(); });
    Random::rules().shuffle(pieces);
    pieces.resize(std::min<size_t>(pieces.size(), 3));
    repeat(board, int(pieces.size()), 0.1, 0.5, [=](int i) {
        if (!pieces[size_t(i)]->canBecomeSpecial()) return;
        pieces[size_t(i)]->turnToSpecial(color);
        SoundController::getInstance().playSoundFX("sPowerWend");
    });
}

}

void BoosterUtil::execute(std::string_view name, LevelView& board) {
    if (name == BoosterNames::EXTRA_MOVES) repeat(board, 3, 0.1, 0.1, [&board](int) { addMove(board); });
    if (name == BoosterNames::EXTRA_TIME) repeat(board, 4, 0.1, 0.1, [&board](int) { addSeconds(board); });
    if (name == BoosterNames::EXTRA_BOMB_MOVES) repeat(board, 3, 0.1, 0.5, [&board](int) { delayBombs(board); });
    if (name == BoosterNames::EXTRA_BLUE_PIECES) color(board, PieceModel::Color::blue);
    if (name == BoosterNames::EXTRA_GREEN_PIECES) color(board, PieceModel::Color::green);
}

#include "game/power/ShufflePower.h"

#include "base/net/LogController.h"
#include "base/player/PowerNames.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/sound/SoundController.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PieceEvent.h"
#include "game/power/PowerEvent.h"
#include "runtime/core/Random.h"

namespace {

constexpr int STRICT_TRIES = 151;  // to place a tile where it fits

bool canMove(const PieceView& piece) {
    return piece.kind == PieceModel::Kind::letter && piece.isLetter() && !piece.isSpecial() && !piece.isUnderMoss() && !piece.illusion;
}

// No three equal letters in a line, and no long lines of vowels. Only tiles that have been placed already count.
bool fits(const LevelInstancePieces& pieces, char letter, Cell cell) {
    const auto isSame = [&](char other) { return other == letter; };
    const auto isSoft = [&](char other) { return other == letter || PieceCharUtil::isVogal(other); };
    const auto count = [&](int right, int down, const auto& counts) {
        int sum = 0;
        for (const int way : {1, -1}) {
            for (int i = way;; i += way) {
                const auto* const piece = pieces.at({cell.x + i * right, cell.y + i * down});
                if (!piece || !counts(piece->letter)) break;
                sum++;
            }
        }
        return sum;
    };
    return count(1, 0, isSame) <= 1 && count(0, 1, isSame) <= 1 && count(1, 0, isSoft) <= 2 && count(0, 1, isSoft) <= 2;
}

}

bool ShufflePower::execute(PieceView*) {
    if (!board() || std::exchange(isBusy, true)) return false;
    shuffle(refTo(board()));
    return true;
}

void ShufflePower::shuffle(const Ref<LevelView>& view) {
    if (view.get() != board() || LevelController::getInstance().isLevelEnded) {
        isBusy = false;
        return std::exchange(onFail, {})();
    }
    if (!isBoardAtRest()) {
        delayedCall(0.1, {this, [=, this] { shuffle(view); }});
        return;
    }
    LogController::getInstance().sendLog("PODER SHUFFLE USADO");
    view->cancelSelection();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    std::vector<Ref<PieceView>> movers;
    std::vector<Cell> cells;
    for (const auto& piece : view->levelPieces->vPieces()) {
        if (!canMove(*piece)) continue;
        movers.push_back(piece);
        cells.push_back(piece->grid());
    }
    for (const auto& piece : movers) piece->setGrid(NOWHERE);
    for (const auto& piece : movers) {
        size_t index = 0;
        for (int tries = 0; tries <= STRICT_TRIES; tries++) {
            index = size_t(std::lround(Random::rules().number() * double(cells.size() - 1)));
            if (fits(*view->levelPieces, piece->letter, cells[index])) break;
        }
        piece->setGrid(cells[index]);
        cells.erase(cells.begin() + long(index));
        MobilePieceView::of(*piece).wasHelp = false;
        MobilePieceView::of(*piece).tweenToGridPosition();
    }
    SoundController::getInstance().playSoundFX("sPowerShuffle");
    delayedCall(1.2, {this, [=, this] {
                          isBusy = false;
                          EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
                          if (view->hasEnded()) return;
                          EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_MUTATE_PIECES, NOWHERE));
                          EventBroadcaster::broadcastEvent(PowerEvent(PowerEvent::ON_SELECT_POWER_PERFORMED, PowerNames::SHUFFLE));
                          view->forceFallPieces();
                          if (view->frog) view->frog->refreshFrogs();
                      }});
}

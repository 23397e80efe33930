#include "game/level/board/PlayerUtil.h"

#include "game/level/rules/PieceView.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

void PlayerUtil::addData(const PieceView& piece, Action action) {
    const int64_t timer = Steps::time(true) / 1000;
    if (SAVE.empty()) {
        firstTimer = timer;
    } else {
        SAVE += '|';
    }
    for (const int64_t number : {timer - firstTimer, int64_t(piece.grid().x), int64_t(piece.grid().y)})
        SAVE += std::to_string(number) + ',';
    SAVE += {action, ','};
    if (piece.letter) SAVE += piece.letter;
    SAVE += std::to_string(piece.isSpecial() ? 1 : std::max(piece.multiplier, 1));
    SAVE += piece.isBlue() ? '1' : piece.isGreen() ? '2' : '0';
}

void PlayerUtil::resetData() { SAVE.clear(); }

std::string PlayerUtil::getSaveData(int levelId) { return Text::join(levelId < 10 ? "00" : levelId < 100 ? "0" : "", levelId, "|", SAVE); }

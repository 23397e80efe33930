/*
 * Builds the record as one growing string, with '|' between entries. An empty string marks the
 * start: the next entry then sets the zero from which later times count.
 */
#include "game/level/board/PlayerUtil.h"

#include "game/level/rules/PieceView.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

void PlayerUtil::addData(const PieceView& piece, Action action) {
    std::string text = piece.letter ? std::string{piece.letter} : "";
    // A special tile is written as 1, and so is a multiplier below 1.
    text += std::to_string(piece.isSpecial() ? 1 : std::max(piece.multiplier, 1));
    text += piece.isBlue() ? '1' : piece.isGreen() ? '2' : '0';
    addData(Steps::time(true) / 1000, piece.grid(), action, text);
}

void PlayerUtil::addData(int64_t timer, Cell grid, Action action, std::string_view text) {
    if (IS_RUNNING) return;
    if (SAVE.empty()) {
        firstTimer = timer;
    } else {
        SAVE += '|';
    }
    for (const int64_t number : {timer - firstTimer, int64_t(grid.x), int64_t(grid.y)}) SAVE += std::to_string(number) + ',';
    // Both go in as characters, not as numbers.
    SAVE += {action, ','};
    SAVE += text;
}

void PlayerUtil::resetData() { SAVE.clear(); }

// Level 7 becomes "007" and 42 becomes "042".
std::string PlayerUtil::getSaveData(int levelId) { return Text::join(levelId < 10 ? "00" : levelId < 100 ? "0" : "", levelId, "|", SAVE); }

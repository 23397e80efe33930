/*
 * Searches the board for a playable word and then chooses its tiles one after another, as a finger
 * would. getHelp takes the first walk that canBePlayed accepts; execute stores it in hinted, and
 * drawTile calls itself with a delay until the last tile is chosen. The static flags isRunning and
 * isActive tell how far the hint is, and unhelpAll clears them together with the selection.
 */
#include "game/power/HelpPower.h"

#include "base/net/LogController.h"
#include "engine/device/Settings.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/LevelWordLength.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "runtime/core/Random.h"

namespace {

using Tiles = std::vector<Ref<PieceView>>;

constexpr size_t LONGEST = 5;  // letters

PieceView* getLetterAt(const LevelView& view, Cell from, Cell step = {0, 0}) {
    auto* const piece = view.levelPieces->at({from.x + step.x, from.y + step.y});
    return piece && piece->isLetter() ? piece : nullptr;
}

// Words on and beside moss and ice help most, so those tiles come first; then all tiles, by chance.
Tiles getStarts(const LevelView& view) {
    constexpr Cell AROUND[] = {{-1, 0}, {0, -1}, {1, 0}, {0, 1}, {1, 1}, {-1, -1}, {1, -1}, {-1, 1}};
    Tiles starts;
    const auto add = [&](PieceView* piece) {
        if (piece) starts.push_back(refTo(piece));
    };
    for (const auto& piece : view.levelPieces->vPieces()) add(getLetterAt(view, piece->grid()));
    Random::looks().shuffle(starts);

    std::vector<Cell> obstacles;
    for (const auto& obstacle : view.model->getStationaryObstacles()) {
        if (!obstacle.destroyed) obstacles.push_back(obstacle.grid);
    }
    for (const auto cell : obstacles) {
        for (const auto step : AROUND) add(getLetterAt(view, cell, step));
    }
    for (const auto cell : obstacles) add(getLetterAt(view, cell));
    // The list was filled from the least wanted tiles up. Reversed, it starts with tiles on
    // obstacles, then those beside them, then the shuffled rest. A tile may occur more than once,
    // which merely repeats a walk that has already failed.
    std::reverse(starts.begin(), starts.end());
    return starts;
}

// From each tile on to the first neighbour that is left, and never back: that misses many words, and is quick. Empty in a dead end.
Tiles walk(const LevelView& view, const Ref<PieceView>& start, size_t length) {
    constexpr Cell AROUND[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}};
    Tiles way = {start};
    const auto getNext = [&]() -> PieceView* {
        // The order of AROUND decides the way. On a board full of letters and five columns wide, a
        // walk of four from (2,2) goes to (3,2) and (4,2), finds no tile on the right and its own
        // on the left, and turns down to (4,3).
        for (const auto step : AROUND) {
            auto* const next = getLetterAt(view, way.back()->grid(), step);
            if (next && std::find(way.begin(), way.end(), refTo(next)) == way.end()) return next;
        }
        return nullptr;
    };
    while (way.size() < length) {
        auto* const next = getNext();
        if (!next) return {};
        way.push_back(refTo(next));
    }
    return way;
}

// A new word that people know, on tiles that the finger can reach.
bool canBePlayed(const LevelView& view, const Tiles& way) {
    std::string word;
    for (const auto& piece : way) {
        if (!piece->hasEvent || piece->isMovingObstacle() || view.grid->isCovered(piece->grid())) return false;
        word += piece->letter;
    }
    // A dead end arrives here as an empty way and is refused by the first test.
    return !word.empty() && !view.model->isWordUsed(word) && WordsController::getInstance().model.isValidWord(word) &&
           MobileWordsController::getInstance().isUsual(word);
}

}

bool HelpPower::execute(PieceView*) {
    LogController::getInstance().sendLog("PODER AJUDA USADO");
    auto way = board() ? getHelp() : Way();
    if (way.empty()) return true;
    board()->cancelSelection();
    hinted = std::move(way);
    isRunning = true;
    // A step still pending from an earlier hint would otherwise go on drawing in the new one.
    nextTile.cancel();
    nextTile = delayedCall(Settings::TIME_STEP, {this, [this] { drawTile(0); }});
    return true;
}

HelpPower::Way HelpPower::getHelp() {
    const auto& view = *board();
    const auto starts = getStarts(view);
    // All starts are tried with five letters before any is tried with four, so a longer word wins
    // over a better placed one.
    for (size_t length = LONGEST; length >= LevelWordLength::MINIMUM; length--) {
        for (const auto& start : starts) {
            if (auto way = walk(view, start, length); canBePlayed(view, way)) return way;
        }
    }
    return {};
}

void HelpPower::drawTile(size_t index) {
    // unhelpAll is static and can't cancel nextTile, so a pending step has to stop here. The test
    // must precede hinted[index], because onActivateOtherPower empties that list.
    if (!isRunning) return;
    auto& piece = MobilePieceView::of(*hinted[index]);
    // One tile of the word has gone, or the level has: the whole hint is withdrawn.
    if (!piece.board || !board()) return unhelpAll();
    piece.wasHelp = true;
    if (index == 0) {
        board()->doPieceSelected(piece);
    } else {
        board()->doOver(piece);
    }
    // With four tiles, index 3 turns isRunning off and isActive on, and no further step is
    // planned.
    isActive = index + 1 == hinted.size();
    isRunning = !isActive;
    if (isRunning) nextTile = delayedCall(0.1, {this, [=, this] { drawTile(index + 1); }});
}

void HelpPower::onActivateOtherPower() {
    unhelpAll();
    for (const auto& piece : std::exchange(hinted, {})) MobilePieceView::of(*piece).wasHelp = false;
}

void HelpPower::unhelpAll() {
    // Without a hint on the board, the selection is the player's own and must stay.
    if (!isOnBoard()) return;
    isRunning = false;
    isActive = false;
    if (board()) board()->cancelSelection();
}

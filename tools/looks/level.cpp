/*
 * Plays a level as far as a picture needs it. The text after the colon is a level number and then
 * acts joined by +: start loads and opens the level, and act carries out one act at a time, with
 * pauses between them. Acts work through the controllers or by touches on the stage, so the level
 * must already be open.
 */
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "game/level/board/LevelView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/MobileWordsController.h"
#include "harness/TestGroup.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

void start(int number) {
    startGame(number);
    if (number == 1) return;  // the game begins with it
    // Loading comes first, since the grid words and the screen below build on the loaded level.
    if (!LevelController::getInstance().loadLevel(std::to_string(number))) throw std::runtime_error("There is no such level.");
    MobileWordsController::getInstance().createGridWords();  // as its window would
    openLevel();
}

// A word of five letters goes, and so does a box.
void score() {
    const auto& view = LevelController::getInstance().view;
    const auto pieces = view->levelPieces->vPieces();
    // Only the fifth piece, i = 4, is passed true. The board must hold at least five pieces.
    for (size_t i = 0; i < 5; i++) view->explodePiece(*pieces[i], i == 4);
    for (const auto& piece : pieces) {
        // Returns at the first box, so one is opened at most; a board without boxes is left as it
        // is.
        if (piece->isBox()) return piece->unbox();
    }
}

// Fills the goals up and leaves the ending to the level's own check, which therefore has to come
// after the loop.
void win() {
    auto& levels = LevelController::getInstance();
    for (auto& goal : levels.currLevelModel->vGoals) {
        goal.current = goal.amount;
        levels.data->refreshGoal(goal);
    }
    levels.checkLevelEnded();
}

// The finger does what the lesson shows.
void follow(bool lifts) {
    // A reference, so the loop sees the controller's present lesson and stops waiting if that goes
    // away. It also stops when the board is free, and then an empty way means there is nothing to
    // follow.
    const auto& lesson = TutorialController::getInstance().level;
    while (lesson && lesson->way.empty() && !lesson->isBoardFree) Steps::advance(0.1);
    if (!lesson || lesson->way.empty()) return;
    // A copy, since the touches below may move the lesson on while the loop still walks along its
    // way.
    const auto way = lesson->way;
    for (const auto& point : way) Stage::get().touch(point == way.front() ? Touch::began : Touch::moved, 0, point);
    if (lifts) Stage::get().touch(Touch::ended, 0, way.back());
    Steps::advance(0.5);
}

// The tests are no else-chain: whatever the word, it reaches selectPower at the end. That is how
// power_hammer works without a line of its own.
void act(const std::string& what) {
    auto& powers = PowersController::getInstance();
    if (what == "score") score();
    if (what == "win") win();
    if (what == "next" || what == "hold") follow(what == "next");
    if (what == "pick") {
        // Two complete taps, one on each cell, for a power selected by an act before.
        for (const Cell cell : {Cell{1, 3}, Cell{3, 3}}) {
            for (const auto phase : {Touch::began, Touch::ended})
                Stage::get().touch(phase, 0, LevelController::getInstance().view->getCenter(cell));
        }
    }
    if (what == "poor") {
        for (const auto& item : InventoryController::getInstance().model.vItem) item->setQuantity(item->id == PowerNames::SWITCH ? 12 : 0);
        powers.updatePowers();
    }
    if (what == "ok") powers.confirm();
    if (what == "idle") {
        joinGroup(PieceHelperUtil::TEST, "B");
        PieceHelperUtil::start();
        Steps::advance(4.9);
    }
    if (what == "hint") {
        TutorialController::getInstance().initPower();
        TutorialController::getInstance().create();
    }
    powers.selectPower(what);
}

}

static const Exhibit level(
    "level:N",
    "a level; level:N+goal stops at its banner; +score, +win, +next, +hold (in its lesson), +power_hammer …, +pick, +ok, +poor, +hint "
    "(after two losses), +idle (the automatic hint) happen one after the other",
    [](const std::string& detail) {
        // stoi stops at the first character that is no digit, so "12+win" starts level 12; a text
        // without a number throws.
        start(std::stoi(detail));
        const auto acts = Text::split(detail, "+");
        // Counts only as the last part, and the acts before it are then skipped. The pause stays
        // on after the return, while main lets its time pass.
        if (acts.back() == "goal") {
            Steps::advance(2);
            Steps::paused = true;
        } else if (acts.size() > 1) {
            Steps::advance(5);
            for (size_t i = 1; i < acts.size(); i++) {
                // With three acts, they begin after 5, 6.5 and 8 seconds, plus the time that the
                // acts themselves take.
                if (i > 1) Steps::advance(1.5);
                act(acts[i]);
            }
        }
        return Stage::get().area;
    },
    5);

#include "game/level/board/LevelView.h"
#include "game/level/display/MobileLevelDataView.h"
#include "game/level/flow/LevelController.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

void start(int number) {
    startGame(std::max(number, 2));
    if (!LevelController::getInstance().loadLevel(std::to_string(number))) throw std::runtime_error("There is no such level.");
    openLevel();
}

// A word of five letters goes, and so does a box.
void score() {
    const auto& view = LevelController::getInstance().view;
    const auto pieces = view->levelPieces->vPieces();
    for (size_t i = 0; i < 5; i++) view->explodePiece(*pieces[i], i == 4);
    for (const auto& piece : pieces) {
        if (piece->isBox()) return piece->unbox();
    }
}

void win() {
    auto& levels = LevelController::getInstance();
    for (auto& goal : levels.currLevelModel->vGoals) {
        goal.current = goal.amount;
        levels.data->refreshGoal(goal);
    }
    levels.checkLevelEnded();
}

}

static const Exhibit level(
    "level:N", "a level; level:N+goal stops at its banner, level:N+score and level:N+win let something happen",
    [](const std::string& detail) {
        start(std::stoi(detail));
        const double opening = 4;
        if (detail.ends_with("+goal")) {
            Steps::advance(2);
            Steps::paused = true;
        } else if (detail.ends_with("+score")) {
            Steps::advance(opening);
            score();
        } else if (detail.ends_with("+win")) {
            Steps::advance(opening);
            win();
        }
        return Stage::get().area;
    },
    5);

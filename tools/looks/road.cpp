#include "data/UserDataController.h"
#include "game/level/display/MobileLevelDataView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/result/LevelResultController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "tests/support/Finger.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

// With so many fifths of every goal, the points of so many stars, and no moves.
void endLevel(int fifths, int stars) {
    auto& levels = LevelController::getInstance();
    auto& level = *levels.currLevelModel;
    if (stars > 0) levels.addPoints(level.vStarPoints[size_t(stars - 1)]);
    for (auto& goal : level.vGoals) {
        goal.current = goal.amount * fifths / 5;
        levels.data->refreshGoal(goal);
    }
    levels.setChallengeLeft(0);
    levels.checkLevelEnded();
}

void act(const std::string& what) {
    auto& player = UserDataController::getInstance();
    if (std::isdigit(what.front())) return Steps::advance(std::stod(what));
    if (what.starts_with("win")) return endLevel(5, Value(what.substr(3)).toInt());
    if (what == "lose") return endLevel(4, 0);
    if (what == "poor") return player.changeCoinsAmount(120 - player.model.coins);
    if (what == "tired") return player.changeHeartsAmount(-player.model.hearts.amount, true, true);
    if (what == "quit") {
        make<LevelQuitView>(true);
    } else if (what == "result") {
        wait([] { return LevelResultController::getInstance().view != nullptr; }, 60);
    } else {
        press(what);
    }
}

}

static const Exhibit road("road:N+…",
                          "from a level's window on, step by step: seconds, a button's name, win1 to win3, lose, quit, result (waits for "
                          "it), poor, tired; 'road:7+1+$play+5+win3+result+2'",
                          [](const std::string& detail) {
                              const auto acts = Text::split(detail, "+");
                              startGame(std::stoi(acts.front()));
                              LevelController::getInstance().showDetail(acts.front());
                              for (size_t i = 1; i < acts.size(); i++) act(acts[i]);
                              return Stage::get().area;
                          });

/*
 * Brings the game to a moment of a level and hands back the stage's area. The detail is split at
 * its plus signs: the first part is the level to start, and takeStep carries out the others from
 * left to right, so each works on what the earlier ones left. Ranking does the same after it has
 * filled a test server and signed in.
 */
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/rules/LevelModel.h"
#include "harness/Finger.h"
#include "harness/TestServer.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "standin/SocialNetworkStandIn.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

// With so many fifths of every goal (four: all but one), the points of so many stars, and no moves.
void endLevel(int fifths, int stars) {
    auto& levels = LevelController::getInstance();
    auto& level = *levels.currLevelModel;
    // The star thresholds count from 0, so win3 adds the points of vStarPoints[2], and a loss adds
    // none.
    if (stars > 0) levels.addPoints(level.vStarPoints[size_t(stars - 1)]);
    for (auto& goal : level.vGoals) {
        // Of a goal of 10, two fifths are 4, five fifths all 10, and the case of four leaves 9.
        goal.current = fifths == 4 ? goal.amount - 1 : goal.amount * fifths / 5;
        levels.data->refreshGoal(goal);
    }
    levels.setChallengeLeft(0);
    levels.checkLevelEnded();
}

}

void takeStep(const std::string& what) {
    auto& player = UserDataController::getInstance();
    if (std::isdigit(what.front())) return Steps::advance(std::stod(what));
    if (what.starts_with("win")) return endLevel(5, Value(what.substr(3)).toInt());
    if (what == "photo") return Exhibit::photograph("road");
    // No return here: the bomb goes on to the next line and ends the level as lose does.
    if (what == "bomb") LevelController::getInstance().currLevelModel->bombExploded = true;
    if (what == "lose" || what == "bomb") return endLevel(2, 0);
    if (what == "near") return endLevel(4, 0);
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

namespace {

Rect travel(const std::string& steps) {
    const auto acts = Text::split(steps, "+");
    startGame(std::stoi(acts.front()));
    LevelController::getInstance().showDetail(acts.front());
    for (size_t i = 1; i < acts.size(); i++) takeStep(acts[i]);
    return Stage::get().area;
}

void signIn(int friends, int highestLevel) {
    constexpr const char* NAMES[] = {"Bruno Lima", "Clara", "Maximiliane Berg", "Diego", "Élodie", "Li"};
    static TestServer server;
    server.seed("Ana", {.level = highestLevel, .gold = 1500, .lives = 3});
    // With 3 friends and level 20, they stand on levels 21, 22 and 23 with 3000, 2000 and 1000
    // points. After the six names come Friend 7, Friend 8 and so on.
    for (int i = 0; i < friends; i++) {
        const auto name = i < std::ssize(NAMES) ? NAMES[i] : Text::join("Friend ", i + 1);
        server.seed(name, {.level = highestLevel + 1 + i, .points = 1000 * (friends - i)});
    }
    server.connect();
    SocialNetwork::client->login("user_friends", {});
}

}

static const Exhibit road("road:N+…",
                          "from a level's window on, step by step: seconds, a button's name, win1 to win3, lose, near, bomb, quit, result "
                          "(waits for it), poor, tired, photo; 'road:7+1+$play+5+win3+result+2'",
                          travel);

static const Exhibit ranking("ranking:K+N+…", "the same, signed in and with so many friends", [](const std::string& detail) {
    // In 3+20+1 the 3 is the number of friends, and the rest, 20+1, is a way that travel
    // understands. std::stoi stops at the plus sign, so it needs no number cut out.
    const auto steps = detail.substr(detail.find('+') + 1);
    signIn(std::stoi(detail), std::stoi(steps));
    return travel(steps);
});

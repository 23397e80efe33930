#include "app/MainAndroid.h"
#include "data/UserDataController.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelUtil.h"
#include "runtime/display/AssetManager.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "tools/looks/Exhibit.h"

namespace {

// Until there is a file for it.
Value makeLevel(int number) {
    const char* const goals = number % 10 == 0  ? R"([{"type": "points", "amount": 12000}])"
                              : number % 3 == 0 ? R"([{"type": "remove", "amount": 4}, {"type": "boxes", "amount": 4}])"
                              : number % 3 == 1 ? R"([{"type": "words", "amount": 12}])"
                                                : R"([{"type": "chars", "amount": 25}, {"type": "blue_special", "amount": 3}])";
    auto level = Json::read(R"({"challenge_type": "plays", "challenge_value": 23, "stars_points": [2000, 4000, 8000], "layout": [
        ["r", "r", "0", "0", "0", "0", "0"], ["r", "r", "s1", "0", "m", "0", "0"], ["0", "0", "0", "0", "0", "0", "0"],
        ["0", "0", "0", "0", "0", "0", "0"], ["0", "0", "0", "0", "0", "0", "0"], ["s1", "0", "0", "0", "0", "0", "0"],
        ["0", "0", "0", "b", "0", "0", "0"], ["0", "0", "b", "b", "b", "0", "0"]]})");
    level.set("goals", Json::read(goals));
    return level;
}

void start(int number) {
    const auto& area = Stage::get().area;
    Stage::get().gpu->addChild(make<Quad>(area, 0x9CC7A5));
    static const auto game = make<MainAndroid>();
    static AssetManager assets;
    for (const auto* const folder : {"2x", "gameplay_fonts"}) assets.load(Files::package / "assets" / folder);
    Steps::advance(0.5);
    UserDataController::getInstance().model.maxLevel = std::max(number, 2);

    auto& levels = LevelController::getInstance();
    const auto id = std::to_string(number);
    const bool hasFile = std::filesystem::exists(Files::package / LevelUtil::getLevelFile(id));
    if (!hasFile) levels.model.addDetails(id, makeLevel(number));
    levels.showDetail(id);
    GameController::getInstance().initGame();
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
    for (auto& goal : levels.currLevelModel->vGoals) goal.current = goal.amount;
    levels.checkLevelEnded();
}

}

static const Exhibit level(
    "level:N", "a level; level:N+score and level:N+win let something happen in it",
    [](const std::string& detail) {
        start(std::stoi(detail));
        const double opening = 4;
        if (detail.ends_with("+score")) {
            Steps::advance(opening);
            score();
        } else if (detail.ends_with("+win")) {
            Steps::advance(opening);
            win();
        }
        return Stage::get().area;
    },
    5);

#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

struct Scene {
    std::string_view name;
    const char* rows;         // cells as in level files
    std::vector<Cell> word;   // under the finger, from the first moment on
    const char* more = "{}";  // of the level file
    double pause = 0.1;       // seconds from letter to letter
};

const std::vector<Scene> SCENES = {
    {"word",
     "t t R L A I N\nr r s2|P E n8|C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\ns1|K E H R I s31|U D\nW A S b E O N\nP U c d c A G",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}},
    {"blast",
     "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L s2|O s1|O M T\nN C V A T E S\nK s1|E H R I U D\nW A S T E O N\nP U S D I A G",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}},
    {"pink",
     "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L s35|O O M T\nN C V A T E S\nK s1|E H R I U D\nW A S T E O N\nP U S D I A G",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}},
    {"short", "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D", {{1, 3}, {2, 3}}},
    {"bomb",
     "T E R L A I N\nO n2|L P n3|E C m|n4 H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}},
    {"boxes",
     "m j k f b c d e\nç q q2 q3 t r s33|A bb\nr|q B L O O M A5 L\nb c d e f f b A\nA B C D E F G va\nA v C v _ F G A\nA B C D E F G A",
     {{1, 2}, {2, 2}, {3, 2}, {4, 2}, {5, 2}}},
    {"rain",
     "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}},
     R"({"rain_turn": 1, "rain_amount": 4, "rain_type": ["s1", "s2", "m", "b", "n5"]})"},
    {"frog",
     "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}},
     R"({"frogs": 3})"},
    {"belt",
     "T E R L A I N\nyr|O yr|L yr|P yr|E yr|C yr|U yr|H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nyzf|K E H R I U D",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}},
    {"portal",
     "T v1a v2a L A I N\nO L P E C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R v1b v2b D",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}},
    {"machine",
     "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D",
     {{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}},
     R"({"machine": [{"type": "mutator", "col": 2, "level": 2, "multiplier": 1, "chance": 100},
                     {"type": "bomb", "col": 4, "level": 5, "multiplier": 1, "chance": 100},
                     {"type": "mo", "col": 6, "level": 1, "multiplier": 1, "chance": 100}]})"},
};

Value levelOf(const Scene& scene) {
    Value::List rows;
    for (const auto& row : Text::split(scene.rows, "\n")) {
        Value::List cells;
        for (const auto& cell : Text::split(row, " ")) cells.push_back(cell);
        rows.push_back(cells);
    }
    auto level = Json::read(scene.more);
    level.set("challenge_type", std::string(LevelChallengeType::PLAYS));
    level.set("challenge_value", 20);
    level.set("stars_points", Json::read("[2000, 4000, 8000]"));
    level.set("goals", Json::read(R"([{"type": "words", "amount": 12}])"));
    level.set("layout", rows);
    return level;
}

void touch(Touch::Phase phase, Cell cell) {
    const auto& view = *LevelController::getInstance().view;
    const auto [x, y] = MobilePieceView::getPosition(cell);
    const double half = MobilePieceView::size() / 2;
    Stage::get().touch(phase, 0, view.grid->sprite->toGlobal({x + half, y + half}));
}

void drag(const Scene& scene) {
    const auto& view = LevelController::getInstance().view;
    double time = 0.05;
    for (size_t i = 0; i < scene.word.size(); i++, time += scene.pause)
        delayedCall(time, {view, [cell = scene.word[i], i] { touch(i ? Touch::moved : Touch::began, cell); }});
    delayedCall(time, {view, [cell = scene.word.back()] { touch(Touch::ended, cell); }});
}

}

static const Exhibit play(
    "play:SCENE", "a word on a board, SCENE+near from nearby: word, blast, pink, short, bomb, boxes, rain, frog, belt, portal, machine",
    [](const std::string& name) {
        const bool isNear = name.ends_with("+near");
        const auto wanted = name.substr(0, name.find('+'));
        const auto scene = std::find_if(SCENES.begin(), SCENES.end(), [&](auto& one) { return one.name == wanted; });
        if (scene == SCENES.end()) throw std::runtime_error("There is no scene " + name + ".");
        startGame(800);
        auto& levels = LevelController::getInstance();
        levels.currentLevelID = "30";
        if (!levels.model.addDetails("30", levelOf(*scene))) throw std::runtime_error("The scene can't be played.");
        openLevel();
        Steps::advance(5);
        drag(*scene);
        const Rect all = Stage::get().area;
        const Rect near{all.width * 0.2, all.height * 0.38, all.width * 0.7, all.height * 0.25};
        return isNear ? near : all;
    });

/*
 * Plays one word on a made-up board. levelOf turns a scene into the value that a level file would
 * hold; the exhibit enters it under the number 33, opens it and lets it settle. drag then only
 * books the touches, so the finger moves later, while main lets time pass, and a strip catches the
 * word from its first moment. What follows a + in the name changes only the part of the stage that
 * is returned.
 */
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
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

constexpr char PLAIN[] = "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D";
// A cell is column, then row, both from 0: {1, 3} is the B in the row I B L O O M T.
const std::vector<Cell> BLOOM{{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}};

// A scene gives only what differs from the defaults: "rain" has the plain board and the word
// BLOOM, with its own fields in `more`. An empty word, as in "kinds", keeps the finger away.
struct Scene {
    std::string_view name;
    const char* rows = PLAIN;        // cells as in level files
    const char* more = "{}";         // of the level file
    std::vector<Cell> word = BLOOM;  // under the finger, from the first moment on, a tenth of a second each
};

// Rows are parted by line breaks and cells by single blanks, as levelOf splits them. The cells of
// a word must fit the letters of its board: "long" runs right through UNDERST, drops a row and
// comes back leftwards through ANDING, while "wrong" spells BLSGM.
const std::vector<Scene> SCENES = {
    {"word",
     "t t R L A I N\nr r s2|P E n8|C U H\nA M I S G R E\nI B L O O M T\nN C V A T E S\ns1|K E H R I s31|U D\nW A S b E O N\nP U c d c A G"},
    {"long",
     "T E R L A I N\nO L P E C U H\nA M I S G R E\nU N D E R S T\nN G N I D N A\nK E H R I U D",
     "{}",
     {{0, 3}, {1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}, {6, 3}, {6, 4}, {5, 4}, {4, 4}, {3, 4}, {2, 4}, {1, 4}}},
    {"wrong", PLAIN, "{}", {{1, 3}, {2, 3}, {3, 2}, {4, 2}, {5, 3}}},
    {"fall", "T E R L A I N\nO L P E C U H\nA bb x S G R E\nI B L O O M T\nN C V A T E S\nz z z z z z z\nz z z z z z z"},
    {"blast", "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B s2|L O O s1|M T\nN C V A T s1|E S\nK E H R I U D\nW A S T E O N"},
    {"pink", "T E R L A I N\nO L P E C U H\nA M I S G R E\nI B L s35|O O M T\nN C V A T E S\nK s1|E H R I U D\nW A S T E O N"},
    {"chain",
     "s2 s1 s35 s2 s1 s35 s2\ns1 s2 b s2 b s2 s1\ns35 s2 s1 s2 s1 s2 s35\ns2 s2|B s1|L s35|O s2|O s2|M s2\ns1 s2 s1 s2 s1 s2 s1\n"
     "s35 s2 b s2 b s2 s35\ns2 s1 s35 s2 s35 s1 s2"},
    {"bomb", "T E R L A I N\nO n2|L P n3|E C m|n4 H\nA M I S G R E\nI B L O O M T\nN C V A T E S\nK E H R I U D"},
    {"kinds",
     "m j k f b c d\ne ç q q2 q3 t r\nbb s31 s32 s33 s34 s35 va\ns1 s2 A5 r|A9 n9 m|n13 yzf|A\nt|b t|s1 r|m yzf|b yzf|s2 t|n7 r|s1",
     "{}",
     {}},
    {"boxes", "T E R L A I N\nO L P E C U H\nA b c d e ç E\nI B L O O M T\nN C V A T E S\nK E H R I U D"},
    {"moss", "T E R L A I N\nO L P E C U H\nA m j k q2 q3 E\nI r|B t|L q|O s2|O r|M T\nN r|C r|V k j t|E S\nK E H R I U D"},
    {"rocket", "T E R L A I N\nO L P E C U H\nA f I f G f E\nI B L O O M T\nN C V A T E S\nK E H R I U D"},
    {"hat", "T E R L A I N\nO L P E C U H\nA va I S G va E\nI B L O O M T\nN v V A T v S\nK x H R I x D"},
    {"rain", PLAIN, R"({"rain_turn": 1, "rain_amount": 4, "rain_type": ["s1", "s2", "m", "b", "n5"]})"},
    {"frog", PLAIN, R"({"frogs": 3})"},
    {"belt",
     "T E R L A I N\nyr|O yr|L yr|P yr|E yr|C yr|U yr|H\nA M I S G R E\nI B L O O M T\nN C V yd|A yl|T E S\nyzf|K E H yr|R yu|I U D"},
    {"portal", "v1a E R L A I N\nz L P E C U H\nz M I S G R E\nbb B L O O M T\nN C V A T E S\nK E H R I U v1b"},
    {"machine", PLAIN,
     R"({"machine": [{"type": "mutator", "col": 2, "level": 2, "multiplier": 1, "chance": 100},
                     {"type": "bomb", "col": 4, "level": 5, "multiplier": 1, "chance": 100},
                     {"type": "mo", "col": 6, "level": 1, "multiplier": 1, "chance": 100}]})"},
    {"bonus", PLAIN, R"({"challenge_value": 6, "goals": [{"type": "words", "amount": 1}]})"},
};

Value levelOf(const Scene& scene) {
    Value::List rows;
    for (const auto& row : Text::split(scene.rows, "\n")) {
        Value::List cells;
        for (const auto& cell : Text::split(row, " ")) cells.push_back(cell);
        rows.push_back(cells);
    }
    // Read first, so that a scene's own fields are there before the gaps are filled. The type of
    // challenge, the star points and the layout are set regardless.
    auto level = Json::read(scene.more);
    // Against the clock no praise hides what there is to see.
    const bool countsMoves = scene.name == "word" || scene.name == "long" || scene.name == "bonus";
    level.set("challenge_type", std::string(countsMoves ? LevelChallengeType::PLAYS : LevelChallengeType::TIME));
    // "bonus" keeps its own 6 moves, "word" and "long" get 20, and the scenes against the clock
    // get 90.
    if (!level.has("challenge_value")) level.set("challenge_value", countsMoves ? 20 : 90);
    level.set("stars_points", Json::read("[2000, 4000, 8000]"));
    if (!level.has("goals")) level.set("goals", Json::read(R"([{"type": "words", "amount": 12}])"));
    level.set("layout", rows);
    return level;
}

void touch(Touch::Phase phase, Cell cell) {
    const auto& view = *LevelController::getInstance().view;
    const auto [x, y] = MobilePieceView::getPosition(cell);
    // Half a piece leads from the position of the cell to its middle, so the touch doesn't land on
    // the border between two cells.
    const double half = MobilePieceView::size() / 2;
    Stage::get().touch(phase, 0, view.grid->sprite->toGlobal({x + half, y + half}));
}

void drag(const Scene& scene) {
    const auto& view = LevelController::getInstance().view;
    if (scene.word.empty()) return;
    // A frog may sit on a cell of the word. The frogs are refreshed, with 2.1 seconds for each
    // round, until the word is free of them; a board without frogs passes straight on.
    while (view->frog && std::ranges::any_of(scene.word, [&](Cell cell) { return view->frog->isFrogAt(cell); })) {
        view->frog->refreshFrogs();
        Steps::advance(2.1);
    }
    // For the five letters of BLOOM the touches come at 0.05, 0.15, 0.25, 0.35 and 0.45 seconds,
    // and the finger lifts at 0.55.
    double time = 0.05;
    // Each call keeps its own copy of the cell and of i, because it runs after this loop is over.
    // The first begins the touch and the others move it.
    for (size_t i = 0; i < scene.word.size(); i++, time += 0.1)
        delayedCall(time, {view, [cell = scene.word[i], i] { touch(i ? Touch::moved : Touch::began, cell); }});
    delayedCall(time, {view, [cell = scene.word.back()] { touch(Touch::ended, cell); }});
}

}

static const Exhibit play(
    "play:SCENE",
    "a word on a board: word, long, wrong, fall, blast, pink, chain, bomb, kinds, boxes, moss, rocket, hat, rain, frog, "
    "belt, portal, machine, bonus; "
    "SCENE+board shows the board alone, SCENE+near its middle",
    [](const std::string& name) {
        // Without a + the whole name is taken, since find then gives npos.
        const auto wanted = name.substr(0, name.find('+'));
        const auto scene = std::find_if(SCENES.begin(), SCENES.end(), [&](auto& one) { return one.name == wanted; });
        if (scene == SCENES.end()) throw std::runtime_error("There is no scene " + name + ".");
        startGame(800);
        auto& levels = LevelController::getInstance();
        // The same number as in addDetails below, so that the level which opens is the scene's.
        levels.currentLevelID = "33";
        if (!levels.model.addDetails("33", levelOf(*scene))) throw std::runtime_error("The scene can't be played.");
        openLevel();
        // The board needs this time before its frogs and its place on the stage are asked for.
        Steps::advance(5);
        drag(*scene);
        const Rect all = Stage::get().area, board = levels.view->grid->sprite->bounds();
        const double cell = LevelMaker::SCALE;
        // Counted in cells, it reaches from 1 to 6.5 across and from 1.5 to 5.5 down, so BLOOM in
        // columns 1 to 5 of row 3 lies inside.
        if (name.ends_with("+near")) return Rect{board.x + cell, board.y + 1.5 * cell, 5.5 * cell, 4 * cell};
        // The board alone keeps the full width of the stage, with half a cell of room above and
        // below.
        return name.ends_with("+board") ? Rect{0, board.y - cell / 2, all.width, board.height + cell} : all;
    });

/*
 * Refuses a level file at the first rule it breaks, with a LevelError that tells the reason and,
 * where one is to blame, the cell. checkFile reads the JSON and takes the level's number from the
 * file's name. check compares that number with the file, then reads the design once for each
 * language, or just once if the languages share a layout. Each design goes through checkGoals,
 * which judges the numbers, and then BoardCheck, which judges the cells and what they do to each
 * other. The language is global state, set before each reading and put back at the end, so checks
 * must not run in parallel threads.
 */
#include "tools/levels/Checker.h"

#include <algorithm>

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelGoalType.h"
#include "base/language/LanguageData.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Elements.h"
#include "tools/levels/LevelFile.h"
#include "tools/levels/Season.h"
#include "tools/levels/Sketch.h"
#include "tools/levels/Wave.h"

namespace {

using Ground = LevelCell::Ground;
using Kind = PieceModel::Kind;

[[noreturn]] void refuse(const auto&... reasons) { throw LevelError(Text::join(reasons...)); }
// Cells count from 0, people from 1: Cell{0, 2} is told as row 3, column 1.
[[noreturn]] void refuseCell(Cell grid, const auto&... reasons) { refuse("row ", grid.y + 1, ", column ", grid.x + 1, ": ", reasons...); }

// One layout of a level, with what its file says beside it.
class BoardCheck {
public:
    BoardCheck(int level, const Value& file, const LevelDesign& design) : level(level), file(file), design(design) {}

    void run() const {
        checkSize();
        forEachCell([&](Cell grid, const LevelCell& cell) {
            checkCell(grid, cell);
            if (cell.ground == Ground::exit) checkExit(grid);
            if (cell.walker) checkBelt(grid, cell);
            if (cell.portal) checkPortal(grid, cell);
        });
        checkKeys();
        checkHats();
        checkFilling();
        checkFrogs();
        checkCompany();
        checkCorners();
        checkRoad();
        checkSaucers();
        checkMachines();
    }

private:
    // Goes row by row from the top, left to right. checkFilling needs that order, and checkCompany
    // gets the topmost cell of a kind from it.
    void forEachCell(const auto& use) const {
        for (int y = 0; y < design.row; y++) {
            for (int x = 0; x < design.col; x++) use(Cell{x, y}, design.getCell({x, y}));
        }
    }
    int count(const auto& isOne) const {
        int found = 0;
        forEachCell([&](Cell grid, auto& cell) { found += isOne(grid, cell); });
        return found;
    }
    bool hasGoal(std::string_view type) const {
        return std::any_of(design.vGoals.begin(), design.vGoals.end(), [&](auto& goal) { return goal.type == type; });
    }
    // Board cells among the eight around this one. In a corner of a full rectangle there are 3, at
    // its edge 5, so the callers take 3 or fewer for a corner. It also asks for cells outside the
    // board, and getCell must answer for those.
    int neighbours(Cell grid) const {
        int found = 0;
        for (int y = grid.y - 1; y <= grid.y + 1; y++) {
            for (int x = grid.x - 1; x <= grid.x + 1; x++) found += Cell{x, y} != grid && design.getCell({x, y}).isBoard();
        }
        return found;
    }
    static bool isStatic(const LevelCell& cell) {
        return cell.piece.boxLayers > 0 || cell.piece.mossLayers > 0 || cell.piece.kind == Kind::rock;
    }

    void checkSize() const {
        if (design.col < 4 || design.row < 4) refuse("the board has ", design.col, " columns and ", design.row, " rows");
        if (design.col > 8) refuse("row 1, column 9: a phone is only eight cells wide");
        for (int y = 0; y < design.row; y++) {
            if (design.vvLayout[size_t(y)].size() > size_t(design.col)) refuseCell({design.col, y}, "the row is longer than the last one");
        }
        const auto isThere = [](auto& cell) { return cell.ground == Ground::board || cell.ground == Ground::exit; };
        if (!count([&](Cell grid, auto& cell) { return grid.y == 0 && isThere(cell); })) refuse("row 1 has no cell");
        if (!count([&](Cell grid, auto& cell) { return grid.x == 0 && isThere(cell); })) refuse("column 1 has no cell");
    }

    void checkCell(Cell grid, const LevelCell& cell) const {
        const auto& piece = cell.piece;
        if (piece.mossLayers > 0 && piece.kind == Kind::hat) refuseCell(grid, "moss over a hat never goes away");
        if (piece.isTicking && piece.timerBomb < 8) refuseCell(grid, "the bomb leaves too little time");
        if (piece.isTicking && neighbours(grid) <= 3) refuseCell(grid, "a bomb in a corner");
    }

    // Nothing comes before its lesson. Players meet the levels of the daily challenge early, and two lessons point at a cell.
    void checkRoad() const {
        constexpr int KNOWN_DAILY = 62;
        for (const auto& [name, since, grid] : Elements::of(design)) {
            const bool isEarly = level < since;
            // An element whose lesson comes at level 100 passes on level 150 unless the daily
            // challenge uses that level. One from level 62 or before passes there in either case.
            if (!isEarly && (since <= KNOWN_DAILY || !DailyChallengeUtil::usesLevel(level))) continue;
            const auto reason =
                Text::join(name, isEarly ? " before level " : " on a level of the daily challenge, long before level ", since);
            design.isOnBoard(grid) ? refuseCell(grid, reason) : refuse(reason);
        }
        if (level == 21 && !count([](Cell, auto& cell) { return cell.piece.boxLayers > 0; })) refuse("the hammer wants a box to aim at");
        if (const auto& cell = design.getCell({0, 2}); level == 62 && (!cell.hasPiece || cell.piece.kind != Kind::letter || isStatic(cell)))
            refuseCell({0, 2}, "the power wants a letter to aim at");
    }

    void checkSaucers() const {
        const auto isKnown = [](auto& kind) {
            return kind.starts_with("n") || std::ranges::count(std::array{"s1", "s2", "s3", "b", "c", "d", "e", "m", "j", "k"}, kind) > 0;
        };
        if (design.rainTurn > 0 && std::ranges::none_of(design.rainType, isKnown)) refuse("the saucers have nothing to bring");
        const bool isEasyPlace = std::ranges::count(std::array{1, 2, 6, 9}, level % 10) > 0;
        const auto& own = file["rain_type"].list();
        // The lists differ when the design's saucers are not those that the file itself names.
        // After level 1400 that is refused on levels ending in 1, 2, 6 or 9.
        const bool areOwn = std::ranges::equal(own, design.rainType, {}, [](auto& kind) { return kind.toText(); });
        if (level > 1400 && isEasyPlace && !areOwn) refuse("the goals and the board call the owl's saucers to an easy place");
        if (!Elements::hasBombSaucers(design)) return;
        const bool areAllBombs = std::ranges::all_of(design.rainType, [](auto& kind) { return kind.starts_with("n"); });
        // Holds when nothing but bombs comes: a rainAmount of 2 wants a rainTurn of at least 4.
        // One other kind in the list lifts this limit.
        if (areAllBombs && 2 * design.rainAmount > design.rainTurn) refuse("the saucers bring more bombs than anybody can clear");
        if (LevelFile::termsOf(file).moves > Wave::MOVES_UNDER_BOMBS) refuse("the saucers bring bombs, and the level is too long for that");
    }

    void checkMachines() const {
        for (const auto& machine : design.levelMachine) {
            const bool hasCell = count([&](Cell grid, auto& cell) { return grid.x == machine.col && cell.isBoard(); }) > 0;
            if (!hasCell) refuse("the machine over column ", machine.col + 1, " has nothing below it");
            if (design.getCell({machine.col, 0}).isEntrance)
                refuse("the tiles of column ", machine.col + 1, " come out of a portal, below its machine");
        }
    }

    // One coloured tile or rocket for every two cells that words don't open.
    void checkKeys() const {
        // A kind brings colour if it has "special" in it or begins with s. One such machine, or
        // one such saucer while rainTurn is above 0, ends the check without counting.
        const auto bringsColor = [](auto& kind) { return kind.find("special") != kind.npos || kind.starts_with("s"); };
        if (std::any_of(design.levelMachine.begin(), design.levelMachine.end(), [&](auto& machine) { return bringsColor(machine.type); }))
            return;
        if (design.rainTurn > 0 && std::any_of(design.rainType.begin(), design.rainType.end(), bringsColor)) return;
        // With a single rocket keys starts at 2, the first two locked cells bring it down to 0,
        // and the third is refused.
        int keys = 2 * count([](Cell, auto& cell) { return cell.piece.color != PieceModel::Color::none || cell.piece.isFireworks; });
        forEachCell([&](Cell grid, auto& cell) {
            const bool isLocked = cell.hasIce || cell.piece.mossLayers > 2;
            if (isLocked && --keys < 0) refuseCell(grid, "no word opens it, and there are too few coloured tiles and rockets");
        });
    }

    void checkExit(Cell grid) const {
        if (grid.y == 0) refuseCell(grid, "no hat can fall into the first row");
        if (!design.getCell({grid.x, grid.y - 1}).isBoard()) refuseCell(grid, "no hat can fall into this exit");
        if (design.getCell({grid.x, grid.y - 1}).walker) refuseCell(grid, "the belt above carries hats past this exit");
        // Looks at the whole column above the exit, past gaps too. A portal must be at least four
        // rows higher: with its mouth in row 1 the exit may lie in row 5, but not in row 4.
        for (int y = 0; y < grid.y; y++) {
            const auto& above = design.getCell({grid.x, y});
            if (above.piece.kind == Kind::rock) refuseCell({grid.x, y}, "the rock holds hats back");
            if (above.piece.kind == Kind::hat && y == grid.y - 1) refuseCell({grid.x, y}, "no letter lies between the hat and its exit");
            if (above.isEntrance && grid.y - y < 4) refuseCell(grid, "hats come out of the portal too near to the exit");
        }
    }

    void checkHats() const {
        if (!hasGoal(LevelGoalType::HOLES)) return;
        if (!count([](Cell, auto& cell) { return cell.ground == Ground::exit; })) refuse("there is no exit for hats");
        forEachCell([&](Cell grid, auto& cell) {
            if (cell.piece.kind != Kind::hat) return;
            // Goes before the loop, which runs down to the way out found here and returns there.
            // Tiles beyond it don't matter.
            checkWayOut(grid);
            for (int y = grid.y + 1; y < design.row; y++) {
                const auto& below = design.getCell({grid.x, y});
                if (isWayOut(below)) return;
                // A letter cell without a fixed letter can get any, so the file must name each
                // letter between a hat and its way out.
                if (below.hasPiece && below.piece.kind == Kind::letter && !below.piece.letter)
                    refuseCell({grid.x, y}, "below a hat any letter may lie, also one that fits no word");
            }
        });
    }

    // A portal cell is a way out only as a sink, not as a mouth. Belts count here, but
    // checkCompany refuses them later with a reason of its own.
    static bool isWayOut(const LevelCell& cell) { return cell.ground == Ground::exit || (cell.portal && !cell.isEntrance) || cell.walker; }

    // Follows the hat down through board cells and gaps, until the ground is nothing. The first
    // way out decides, whatever lies further down.
    void checkWayOut(Cell hat) const {
        for (int y = hat.y + 1; y < design.row && design.getCell({hat.x, y}).ground != Ground::nothing; y++) {
            const auto& cell = design.getCell({hat.x, y});
            if (!isWayOut(cell)) continue;
            const auto below = design.getCell({hat.x, y + 1}).ground;
            if (cell.portal && (below == Ground::board || below == Ground::gap))
                refuseCell({hat.x, y}, "the hat may fall past the portal, and be lost");
            return;
        }
        refuseCell(hat, "the hat finds no way out");
    }

    void checkBelt(Cell grid, const LevelCell& cell) const {
        const int dx = cell.walker == 'r' ? 1 : cell.walker == 'l' ? -1 : 0, dy = cell.walker == 'd' ? 1 : cell.walker == 'u' ? -1 : 0;
        // Adding the size before the remainder keeps it from going negative: in the first of 8
        // columns a belt to the left gives (0 - 1 + 8) % 8 = 7, the last column. So a belt may
        // leave at one edge and go on at the other.
        const Cell next{(grid.x + dx + design.col) % design.col, (grid.y + dy + design.row) % design.row};
        // As each belt cell must lead to another, no belt has an end.
        if (!design.getCell(next).walker)
            refuseCell(grid, "the belt leads to row ", next.y + 1, ", column ", next.x + 1, ", where there is none");
    }

    // Tiles vanish in sinks and come out of the mouth. A portal has exactly one mouth, in the
    // first row, and may have several sinks.
    void checkPortal(Cell grid, const LevelCell& cell) const {
        const int mouths = count([&](Cell, auto& other) { return other.portal == cell.portal && other.isEntrance; });
        const int sinks = count([&](Cell, auto& other) { return other.portal == cell.portal && !other.isEntrance; });
        if (cell.isEntrance && grid.y != 0) refuseCell(grid, "tiles come out of portals in the first row only");
        if (mouths != 1 || sinks < 1) refuseCell(grid, "portal ", cell.portal, " has ", mouths, " mouths and ", sinks, " sinks");
        // Column after column, until tiles come in from the sky.
        std::string seen;
        // From a column with a mouth on top, x jumps to the column of that portal's sink. If A
        // comes out over column 1 and sinks in column 3, and B does the reverse, A turns up twice,
        // and neither column would get tiles from the sky. Each round adds a portal to seen or
        // refuses, so the loop ends.
        for (int x = grid.x;;) {
            const auto& top = design.getCell({x, 0});
            if (!top.isEntrance) break;
            if (seen.find(top.portal) != seen.npos) refuseCell(grid, "the portals feed each other");
            seen += top.portal;
            forEachCell([&](Cell other, auto& sink) {
                if (sink.portal == top.portal && !sink.isEntrance) x = other.x;
            });
        }
    }

    // While boxes, rocks and covered letters stay where they are, others must reach every cell.
    void checkFilling() const {
        // One flag for each cell, at y * col + x. It has to be char, as vector<bool> would give a
        // proxy in place of the plain reference that isFull needs.
        std::vector<char> isReached(size_t(design.col * design.row));
        // Whether a cell can pass tiles on. isOnBoard goes first, since callers ask for columns
        // beyond both edges and the index would be wrong there.
        const auto reached = [&](Cell grid) {
            return design.isOnBoard(grid) && design.getCell(grid).isBoard() && !isStatic(design.getCell(grid)) &&
                   isReached[size_t(grid.y * design.col + grid.x)];
        };
        forEachCell([&](Cell grid, auto& cell) {
            if (!cell.isBoard()) return;
            int above = grid.y - 1;
            while (above >= 0 && !design.getCell({grid.x, above}).isBoard()) above--;
            // above is now the nearest board cell higher up, with gaps skipped; if there is none,
            // tiles come straight from the sky. Higher rows have their flags already, thanks to
            // the order of forEachCell.
            auto& isFull = isReached[size_t(grid.y * design.col + grid.x)] = above < 0;
            if (isFull) return;
            if (!isStatic(design.getCell({grid.x, above}))) {
                isFull = reached({grid.x, above});
            } else if (above == grid.y - 1 ||
                       design.getCell({grid.x, above}).piece.mossLayers == 0) {  // no tile slides past a gap below a cover
                // Below something that stays put, tiles must slide in from the upper left or
                // right: with a box in row 1, column 1, the cell under it is filled from row 1,
                // column 2.
                isFull = reached({grid.x - 1, grid.y - 1}) || reached({grid.x + 1, grid.y - 1});
            }
            if (!isFull && !isStatic(cell)) refuseCell(grid, "no tile can fall into this cell");
        });
    }

    void checkFrogs() const {
        const int free = count([](Cell, auto& cell) {
            return cell.hasPiece && cell.piece.kind == Kind::letter && cell.piece.boxLayers == 0 && cell.piece.mossLayers == 0 &&
                   cell.code.find('v') == std::string::npos;
        });
        // Two frogs want 14 free letters, and even a board without frogs wants 12.
        if (free < design.frogs + 12) refuse("there are ", free, " free letters, too few for ", design.frogs, " frogs and a player");
    }

    // Things that spoil each other.
    void checkCompany() const {
        const auto find = [&](const auto& isOne) {
            std::optional<Cell> found;
            forEachCell([&](Cell grid, auto& cell) {
                if (!found && isOne(cell)) found = grid;
            });
            return found;
        };
        const auto ice = find([](auto&cell) { return cell.hasIce; }), bomb = find([](auto&cell) { return cell.piece.isTicking; });
        const auto belt = find([](auto&cell) { return cell.walker != 0; }),
                   blocker = find([](auto&cell) { return cell.piece.kind == Kind::movingObstacle; });
        if (bomb && design.frogs) refuseCell(*bomb, "a frog may sit on the bomb");
        if (bomb && ice) refuseCell(*bomb, "bombs and ice spoil each other");
        const bool dealsBombs =
            Elements::hasBombSaucers(design) || std::ranges::count(design.levelMachine, "bomb", &LevelMachineModel::type);
        if (dealsBombs && (ice || design.frogs)) refuse("bombs come to a board with frogs or ice");
        if (ice && design.frogs) refuseCell(*ice, "frogs and ice take too many letters away");
        if (hasGoal(LevelGoalType::HOLES) && belt) refuseCell(*belt, "belts carry hats away");
        if (hasGoal(LevelGoalType::HOLES) && blocker) refuseCell(*blocker, "blockers stop hats");
        // A board that begins with a ticking bomb needs at least one cell whose code starts with n
        // and has no | in it.
        if (bomb && !find([](auto& cell) { return cell.code[0] == 'n' && cell.code.find('|') == std::string::npos; })) {
            refuseCell(*bomb, "without a bomb that stands alone there is no help against bombs");
        }
    }

    void checkCorners() const {
        int corners = 0;
        forEachCell([&](Cell grid, auto& cell) {
            if (!cell.hasMoss || neighbours(grid) > 3 || !hasGoal(LevelGoalType::MOSS)) return;
            // Two corners may have moss, but each of them must also hold one of the letters below.
            // A cell without a fixed letter fails.
            if (++corners > 2) refuseCell(grid, "the third corner with moss");
            if (!cell.piece.letter || std::string_view("SARLMOEI").find(cell.piece.letter) == std::string_view::npos) {
                refuseCell(grid, "moss in a corner wants a letter that fits many words");
            }
        });
    }

    const int level;
    const Value& file;
    const LevelDesign& design;
};

void checkGoals(int level, const Value& file, const LevelDesign& design) {
    for (const auto& goal : file["goals"].list()) {
        const auto type = goal["type"].toText();
        const bool isColor = type == LevelGoalType::BLUE_SPECIAL || type == LevelGoalType::GREEN_SPECIAL;
        // Goes by the type written in the file, not by the design's goals. Levels 71 to 599 are
        // refused; 70 and 600 pass.
        if (isColor && level >= 71 && level < 600) refuse("here the game counts letters in place of coloured tiles");
    }
    const auto terms = LevelFile::termsOf(file);
    if (terms.moves > Wave::MOST_MOVES && level >= Wave::FIRST_WITH_HELP)
        refuse(terms.moves, " moves at the first try are a wall for weak players");
    if (terms.moves < Wave::FEWEST_MOVES && design.challengeValue >= Wave::FEWEST_MOVES)
        refuse("the game takes two of ", design.challengeValue, " moves, and never gives them back");
    const bool isOwl = level % 10 == 0;
    for (const auto& goal : design.vGoals) {
        // Works both ways: level 20 may have no goal but points, and level 21 none of points.
        if ((goal.type == LevelGoalType::POINTS) != isOwl) refuse("points are the goal of every tenth level, and of no other");
        // At most a quarter of the moves may go to words of five or more letters: 24 moves allow 6
        // of them, but not 7, as 4 * 7 = 28.
        if (goal.type == LevelGoalType::WORDS && design.wordSize >= 5 && 4 * goal.amount > terms.moves)
            refuse("too many long words are wanted");
        if (goal.letter && goal.letter != 'S' && goal.letter != 'R') refuse("not every language has enough ", std::string(1, goal.letter));
    }
    if (design.vGoals.size() > (isOwl ? 1 : 2)) refuse("there are too many goals");
}

}

void Checker::check(int level, const Value& file) {
    const auto id = Season::has(file) ? Season::idOf(level) : std::to_string(level);
    // Catches a file that was copied or renamed while its id and number stayed as they were.
    if (file["id"].toText() != id || file["number"].toText() != std::to_string(level))
        refuse("the file says it is level ", file["id"].toText(), ", ", file["number"].toText());
    if (file["description"].toText().empty()) refuse("without a description the goal is not told");
    if (level > 1100 && level % 10 && file["goals"].size() < 2) refuse("late levels want two goals");
    if (file.has("layout") == file.has("layout_en")) refuse("there must be one layout, or one for each language");

    const auto speaks = LanguageData::LANGUAGE;
    struct Back {
        const std::string& language;
        // A destructor puts the language back because a refusal may leave the loop at any point.
        // speaks must be declared before back, which only refers to it.
        ~Back() { LanguageData::LANGUAGE = language; }
    } back{speaks};
    for (const std::string language : Sketch::LANGUAGES) {
        if (!file.has("layout") && !file.has("layout_" + language)) refuse("there is no layout for ", language);
        LanguageData::LANGUAGE = language;
        const auto design = LevelDesign::read(id, file);
        checkGoals(level, file, design);
        if (design.vStarPoints[0] < 1 || design.vStarPoints[1] <= design.vStarPoints[0] || design.vStarPoints[2] <= design.vStarPoints[1]) {
            refuse("the points for stars do not rise");
        }
        const auto& rows = file.has("layout") ? file["layout"] : file["layout_" + language];
        for (size_t y = 0; y < rows.size(); y++) {
            for (size_t x = 0; x < rows.at(y).size(); x++) {
                const auto code = rows.at(y).at(x).toText();
                const Cell grid{int(x), int(y)};
                if (code[0] == 'y' && (code.find("|r") != code.npos || code.find("|t") != code.npos))
                    refuseCell(grid, "moss on a belt is lost");
                const bool isRare =
                    code[0] >= 'A' && code[0] <= 'Z' && std::string_view("ADEILMNORSTU").find(code[0]) == std::string_view::npos;
                // A layout for one language may use such letters; one that all languages share may
                // not.
                if (isRare && file.has("layout")) refuseCell(grid, "some languages hardly use ", code.substr(0, 1));
            }
        }
        BoardCheck(level, file, design).run();
        // A shared layout is judged with the first language alone.
        if (file.has("layout")) break;
    }
}

Value Checker::checkFile(const std::filesystem::path& path) {
    const auto name = path.filename().string();
    // Covers reading, parsing and the rules alike, so that each of these errors gets the file's
    // name in front.
    try {
        const auto text = Files::read(path);
        if (!text) refuse("can't be read");
        const auto file = Json::read(*text, Json::Strictness::lenient);
        // Takes the number after the first underscore. Without one, find gives npos, and npos + 1
        // wraps round to 0, so the number is read from the start: 123.json gives 123.
        const int number = std::atoi(name.c_str() + name.find('_') + 1);
        // A season's files count from 1, and file 1 stands for level Season::FIRST.
        check(name.starts_with(Season::PREFIX) ? Season::FIRST + number - 1 : number, file);
        return file;
    } catch (const std::exception& error) {
        throw LevelError(Text::join(name, ": ", error.what()));
    }
}

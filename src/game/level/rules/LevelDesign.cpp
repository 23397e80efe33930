/*
 * Builds a level from its file, or throws a LevelError for the first thing found wrong. read()
 * fills a local design in steps: the layout gives the board's size, obstacles and walkers, the
 * machines are matched to its columns, and the goals are held against cells, machines and rain
 * together. High levels may get another goal and other rain before that check, so these additions
 * have to pass it too. Most numbers are clamped into range, while a bad cell, goal or challenge is
 * refused.
 */
#include "game/level/rules/LevelDesign.h"

#include <algorithm>
#include <climits>

#include "base/config/LevelGoalType.h"
#include "base/config/LevelNumber.h"
#include "base/language/LanguageData.h"
#include "game/level/rules/LevelChallengeType.h"
#include "runtime/core/Text.h"

namespace {

constexpr int LARGEST = 9;  // rows and columns that fit the screen

// Numbers come from outside: none may be so large that counting with it fails.
int number(const Value& value, int most = 9999) { return std::clamp(value.toInt(), 0, most); }

bool isCapital(char letter) { return letter >= 'A' && letter <= 'Z'; }

// Never returns, so callers go on as if the checked condition held, and chooseLayout() needs no
// value to return at its end.
[[noreturn]] void refuse(const auto&... reasons) { throw LevelError(Text::join(reasons...)); }

// What one of them brings at least; 0 for what is no goal.
int pointsOf(std::string_view goal) {
    static constexpr struct {
        std::string_view goal;
        int points;
    } WORTH[] = {
        {LevelGoalType::CHARS, 250},        {LevelGoalType::VOGAL, 250},         {LevelGoalType::CONSONANT, 250},
        {LevelGoalType::BLUE_SPECIAL, 250}, {LevelGoalType::GREEN_SPECIAL, 250}, {LevelGoalType::BOXES, 500},
        {LevelGoalType::MOSS, 500},         {LevelGoalType::MOSS_OVER, 500},     {LevelGoalType::HOLES, 500},
        {LevelGoalType::MUTATOR, 500},      {LevelGoalType::POINTS, 1},          {LevelGoalType::WORDS, 750},
        {LevelGoalType::PINK_SPECIAL, 250},
    };
    // A type missing here is worth 0, and checkGoals() refuses it. A new kind of goal therefore
    // needs a row in this table before a level can ask for it.
    for (const auto& known : WORTH) {
        if (known.goal == goal) return known.points;
    }
    return 0;
}

const Value& chooseLayout(const Value& file) {
    const auto& language = LanguageData::LANGUAGE;
    // The first name present wins: a layout for all languages, then that of the player's language,
    // then English, Portuguese and Spanish in turn.
    for (const auto& name :
         {std::string("layout"), "layout_" + language, std::string("layout_en"), std::string("layout_pt"), std::string("layout_es")}) {
        if (file.has(name)) return file[name];
    }
    refuse("there is no layout");
}

}

LevelDesign LevelDesign::read(const std::string& id, const Value& file) {
    LevelDesign design;
    design.wordSize = number(file["word_size"]);
    design.rainAmount = number(file["rain_amount"]);
    design.rainTurn = number(file["rain_turn"]);
    for (const auto& kind : file["rain_type"].list()) design.rainType.push_back(kind.toText());

    design.challengeType = file["challenge_type"].toText();
    if (design.challengeType != LevelChallengeType::PLAYS && design.challengeType != LevelChallengeType::TIME) {
        refuse("the challenge type is \"", design.challengeType, "\"");
    }
    design.challengeValue = number(file["challenge_value"]);
    // number() has already turned a negative value into 0, so the raw one is asked again. A plain
    // 0 passes.
    if (file["challenge_value"].toInt(-1) < 0) refuse("there is nothing to play with");

    // The order matters: the machines are checked against `col`, and the goals count cells and
    // look at machines and rain, so all of these must be read before.
    design.deserializeLayout(chooseLayout(file));
    design.deserializeMachines(file["machine"]);
    design.deserializeGoals(id, file);

    const auto& points = file["stars_points"];
    if (points.list().size() != 3) refuse("there are no points for three stars");
    for (const auto& star : points.list()) design.vStarPoints.push_back(star.toInt());
    // Whoever reaches the first goal has a star.
    const auto& first = design.vGoals.front();
    // With 10 letters as the first goal, 10 * 250 = 2500 points: a first star at 3000 comes down
    // to 2500, one at 2000 stays. The other two stars are left as they are.
    design.vStarPoints[0] = std::min(design.vStarPoints[0], first.amount * pointsOf(first.type));

    design.description = file["description"].toText();
    // No more frogs than the board has cells.
    design.frogs = number(file["frogs"], design.col * design.row);
    return design;
}

// Reads the rows, takes the board's size from them, turns holes into gaps where tiles must pass,
// and last collects walkers and obstacles from the finished cells.
void LevelDesign::deserializeLayout(const Value& rows) {
    bool hasEndRow = false;
    for (const auto& cells : rows.list()) {
        auto& line = vvLayout.emplace_back();
        for (const auto& code : cells.list()) {
            const auto cell = LevelCell::read(code.toText());
            if (!cell) refuse("row ", vvLayout.size(), ", column ", line.size() + 1, ": \"", code.toText(), "\" is no cell");
            line.push_back(*cell);
        }
        // A row of nothing but "o" ends the layout; its length still counts.
        hasEndRow = !line.empty() && std::all_of(line.begin(), line.end(), [](auto& cell) { return cell.code == "o"; });
        // Rows after the end row are not read.
        if (hasEndRow) break;
    }
    if (vvLayout.empty()) refuse("the layout is empty");
    // The last row read sets the width, so this comes before the end row is dropped. Seven rows of
    // 9 cells and an end row of 8 make a board of 8 columns and 7 rows; the ninth cells stay in
    // `vvLayout` but are off the board.
    col = int(vvLayout.back().size());
    if (hasEndRow) vvLayout.pop_back();
    row = int(vvLayout.size());
    if (row < 1 || col < 1 || row > LARGEST || col > LARGEST) refuse("the board has ", col, " columns and ", row, " rows");
    for (int y = 0; y < row; y++) {
        const auto length = vvLayout[size_t(y)].size();
        if (int(length) < col) refuse("row ", y + 1, ", column ", length + 1, ": the row ends here, the last one has ", col, " cells");
    }

    // A hole above live cells lets tiles fall through.
    for (int x = 0; x < col; x++) {
        bool isLiveBelow = false;
        // Goes from the bottom up, so that it is known whether anything live lies further down. In
        // a column "0", "x", "0", "x" from the top, the upper "x" becomes "^" and the lowest stays
        // a hole.
        for (int y = row - 1; y >= 0; y--) {
            auto& cell = vvLayout[size_t(y)][size_t(x)];
            if (cell.code != "x" && cell.code != "^") {
                isLiveBelow = true;
            } else if (isLiveBelow) {
                cell = *LevelCell::read("^");
            }
        }
    }

    // Row by row and from left to right: LevelModel::obstaclesAt() searches `vObstacleModel` by
    // halves and finds nothing reliable in another order.
    for (int y = 0; y < row; y++) {
        for (int x = 0; x < col; x++) {
            const auto& cell = vvLayout[size_t(y)][size_t(x)];
            const auto addStationaryObstacle = [&](std::string_view type, int level = 1) {
                vObstacleModel.push_back({{x, y}, type, level, level, false, nullptr});
            };
            if (cell.walker) vWalker.push_back({{x, y}, cell.walker});
            if (cell.hasIce) addStationaryObstacle(LevelGoalType::ICE_BLOCK);
            if (cell.isConveyor) addStationaryObstacle(LevelGoalType::WALKER);
            // One level more than there are layers: a tile under 2 layers gets an obstacle of
            // level 3.
            if (cell.piece.mossLayers > 0) addStationaryObstacle(LevelGoalType::MOSS_OVER, cell.piece.mossLayers + 1);
            if (cell.hasMoss) addStationaryObstacle(LevelGoalType::MOSS);
        }
    }
}

void LevelDesign::deserializeMachines(const Value& machines) {
    for (const auto& entry : machines.list()) {
        const int column = entry["col"].toInt();
        // The file counts columns from 1, the model from 0. A machine beside the board is skipped,
        // and the level stays playable.
        if (column < 1 || column > col) continue;  // no tile comes out of it
        const auto& machine =
            levelMachine.emplace_back(LevelMachineModel{entry["type"].toText(), column - 1, number(entry["level"]),
                                                        number(entry["multiplier"], 9), number(entry["chance"], 100) / 100.0});
        // Such a type carries its letter as the third part between underscores, and it must be a
        // single capital.
        if (machine.type.find("specific") == machine.type.npos) continue;
        const auto parts = Text::split(machine.type, "_");
        if (parts.size() < 3 || parts[2].size() != 1 || !isCapital(parts[2][0]))
            refuse("the machine \"", machine.type, "\" names no letter");
    }
}

void LevelDesign::deserializeGoals(const std::string& id, const Value& file) {
    for (const auto& entry : file["goals"].list()) vGoals.emplace_back().deserialize(entry, id);
    if (!file["goals"].isList()) refuse("there is no goal");
    if (vGoals.empty()) {  // nothing is asked for, and that is achieved
        // An amount of 0 is complete from the start. It returns before checkGoals(), which would
        // refuse any amount below 1.
        vGoals.emplace_back().deserialize(Value::Object{{"type", LevelGoalType::POINTS}, {"amount", 0}}, id);
        return;
    }
    addLateGoals(id, file);
    checkGoals();
}

// Levels above 1100 get a second goal from what lies on their board, those above 1400 saucers as well. Bosses stay as they are.
void LevelDesign::addLateGoals(const std::string& id, const Value& file) {
    // `budget` keeps the moves or seconds of the file, because `challengeValue` may grow below and
    // the new goals are measured by the old value.
    const int level = number(file["number"]), budget = challengeValue;
    if (level <= 1100 || LevelNumber::isBoss(level)) return;
    const bool hasRain = level > 1400;

    // Counts cells whose whole code is one of these; a combined code such as "t|b" counts neither
    // as "t" nor as "b".
    const auto count = [&](std::initializer_list<std::string_view> codes) {
        int found = 0;
        for (int y = 0; y < row; y++) {
            for (int x = 0; x < col; x++) found += int(std::count(codes.begin(), codes.end(), getCell({x, y}).code));
        }
        return found;
    };
    const int boxes = count({"b", "c", "d", "e"}), moss = count({"r", "t", "q", "q2", "q3"}), illusions = count({"m", "j", "k"});
    const std::string first = vGoals.front().type;
    // Both divisions round down: 9 "j" and 3 "k" give 2 + 1 = 3 more.
    if (first != LevelGoalType::MUTATOR) challengeValue += count({"j"}) / 4 + count({"k"}) / 2;

    const auto goal = [&](std::string_view type, int amount) {
        // A level that already has two goals keeps them, but the rain chosen beside the goal still
        // applies.
        if (vGoals.size() > 1) return;
        vGoals.emplace_back().deserialize(Value::Object{{"type", type}, {"amount", amount}}, id);
    };
    const auto rain = [&](int amount, int turn, std::vector<std::string> kinds) {
        // Up to level 1400 the rain of the file stands.
        if (!hasRain) return;
        rainAmount = amount;
        rainTurn = turn;
        rainType = std::move(kinds);
    };
    // The first kind that lies on the board and isn't the first goal already is taken: boxes, then
    // moss, then illusions. Only when none fits are words or letters asked for.
    if (first != LevelGoalType::BOXES && boxes > 0) {
        goal(LevelGoalType::BOXES, boxes);
        rain(1, 4, {"n4", "n5"});
    } else if (first != LevelGoalType::MOSS && moss > 0) {
        goal(LevelGoalType::MOSS, moss);
        if (illusions == 0) rain(3, 3, {"m"});
    } else if (first != LevelGoalType::MUTATOR && illusions > 0) {
        goal(LevelGoalType::MUTATOR, illusions);
        if (boxes == 0) rain(2, 2, {"b"});
    } else if (first == LevelGoalType::CHARS || first == LevelGoalType::MUTATOR) {
        // Has to come before goal(), which makes the size 2. A level with two goals of its own
        // keeps its word size.
        if (vGoals.size() == 1) wordSize = hasRain ? 6 : 5;
        goal(LevelGoalType::WORDS, budget / 2);
        rain(2, 3, {"n4", "n5"});
    } else {
        // A budget of 20 asks for 80 letters, or for 100 above level 1400.
        goal(LevelGoalType::CHARS, budget * (hasRain ? 5 : 4));
        if (boxes == 0) {
            rain(3, 2, {"b", "m"});
        } else {
            rain(3, 4, {"m", "n8"});
        }
    }
}

// A goal may not ask for more than the board, its machines and its saucers have.
void LevelDesign::checkGoals() const {
    // How many the level can bring: without limit when a machine makes the type or a running rain
    // drops one of the kinds, else the cells on the board that pass `isOne`. Only rain kinds of
    // one letter count, so "n4" never does.
    const auto supply = [&](std::string_view type, std::string_view rainKinds, auto isOne) {
        for (const auto& machine : levelMachine) {
            if (machine.type == type) return INT_MAX;
        }
        for (const auto& kind : rainType) {
            if (rainTurn > 0 && kind.size() == 1 && rainKinds.find(kind[0]) != rainKinds.npos) return INT_MAX;
        }
        int found = 0;
        for (int y = 0; y < row; y++) {
            for (int x = 0; x < col; x++) found += isOne(getCell({x, y}));
        }
        return found;
    };
    for (const auto& goal : vGoals) {
        if (pointsOf(goal.type) == 0) refuse("there is no goal \"", goal.type, "\"");
        if (goal.amount < 1) refuse("a goal asks for ", goal.amount, " \"", goal.type, "\"");
        if (goal.letter && !isCapital(goal.letter)) refuse("a goal asks for a letter that no tile has");
        // Goals without a branch below, such as letters, points and words, keep this limit and are
        // never refused for their amount.
        int most = INT_MAX;
        if (goal.type == LevelGoalType::BOXES) {
            most = supply(goal.type, "bcde", [](auto& cell) { return cell.piece.boxLayers > 0; });
        } else if (goal.type == LevelGoalType::MUTATOR) {
            // An illusion in a rocket's box leaves with the rocket, and never counts.
            most = supply(goal.type, "mjk", [](auto& cell) { return cell.piece.illusion > 0 && !cell.piece.isFireworks; });
        } else if (goal.type == LevelGoalType::MOSS) {
            // Moss with a rock on it is left out of the count.
            most = supply("", "", [](auto& cell) { return cell.hasMoss && cell.piece.kind != PieceModel::Kind::rock; });
        } else if (goal.type == LevelGoalType::MOSS_OVER) {
            most = supply("", "", [](auto& cell) { return cell.piece.mossLayers > 0; });
        } else if (goal.type == LevelGoalType::HOLES) {
            // Hats come by themselves, as long as there is a way out for them below the first row.
            const auto isExit = [](auto& cell) { return cell.ground == LevelCell::Ground::exit; };
            // Stops at `col`, since the row may go on beyond the board. With 2 exits in the first
            // row and 3 in all, one lies lower and hats are unlimited; with 2 of 2 the limit is 0
            // and the goal is refused.
            const auto onTop = std::count_if(vvLayout[0].begin(), vvLayout[0].begin() + col, isExit);
            most = supply("", "", isExit) > onTop ? INT_MAX : 0;
        }
        if (goal.amount > most) refuse("a goal asks for ", goal.amount, " \"", goal.type, "\", the board has ", most);
    }
}

const LevelCell& LevelDesign::getCell(Cell grid) const {
    // Made once and kept, so the reference returned for a place off the board stays valid.
    static const LevelCell beyond = *LevelCell::read("x");
    return isOnBoard(grid) ? vvLayout[size_t(grid.y)][size_t(grid.x)] : beyond;
}

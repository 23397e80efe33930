/*
 * Works on a drawn board in two ways: it shifts its difficulty in small steps, and it writes it
 * out as a level file. ease and harden change the amounts of the goals where these are counted.
 * Where a goal takes all that lies on the board, they edit the codes of the board itself, through
 * addHelp and thicken. toFile leaves the sketch as it is and fills in counted amounts and letters
 * while writing.
 */
#include "tools/levels/Sketch.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

#include "runtime/core/Text.h"

namespace {

// The codes that count for a type of goal.
const std::map<std::string, std::vector<std::string_view>> THINGS = {
    {"boxes", {"b", "c", "d", "e", "f"}}, {"remove", {"r", "t", "q", "q2", "q3"}}, {"mutator", {"m", "j", "k"}}, {"holes", {"va"}}};

// Rows come in as a copy, so the board keeps its "?" and can be spelled again for the next
// language. Letters beyond the last "?" are dropped, and a "?" beyond the last letter stays.
Sketch::Rows spell(Sketch::Rows rows, std::string_view letters) {
    size_t next = 0;
    for (auto& row : rows) {
        for (auto& code : row) {
            // Takes one letter for a code, at its first "?": "c|?" with "A" becomes "c|A".
            if (const auto place = code.find('?'); place != code.npos && next < letters.size()) code[place] = letters[next++];
        }
    }
    return rows;
}

}

bool isStatic(const std::string& code) {
    return std::ranges::any_of(std::array{"b", "c", "d", "e", "f", "bb", "t", "q", "q2", "q3"},
                               [&](auto part) { return hasPart(code, part); });
}

// Compares whole parts between the bars, so "c|s1" has "s1" but not "s", and "q2" doesn't pass for
// "q".
bool hasPart(const std::string& code, std::string_view part) {
    for (const auto& one : Text::split(code, "|")) {
        if (one == part) return true;
    }
    return false;
}

// Gives 0 to 8. Boxed cells count too, since isCell turns away just "x", "v" and what lies
// outside.
int Sketch::neighbours(Spot place) const {
    int count = 0;
    for (int y = place.y - 1; y <= place.y + 1; y++) {
        for (int x = place.x - 1; x <= place.x + 1; x++) count += Spot{x, y} != place && isCell({x, y});
    }
    return count;
}

bool Sketch::comesByItself(const std::string& type) { return !THINGS.contains(type); }

int Sketch::supplyOf(const std::string& type) const {
    // Must come before THINGS.at below, which throws for a type that the map lacks.
    if (comesByItself(type)) return 0;
    int count = 0;
    // Where each language has a board of its own, the first one stands for all. A cell adds one at
    // most, however many layers or matching parts its code has.
    for (const auto& row : board.empty() ? written.front() : board) {
        for (const auto& code : row) count += std::ranges::any_of(THINGS.at(type), [&](auto part) { return hasPart(code, part); });
    }
    return count;
}

// Walks each way of 3 to 5 free cells and adds its part of what is seen at that length. A plain 7
// x 7 board has 4·3·2 + 20·5·4 + 25·8·7 = 1824 ways of length 3, both directions counted, so each
// adds 3.0 / 1824. Other boards scale from there.
double Sketch::sight() const {
    // By length from 3 on: what is seen on a plain board of 7 x 7, and the ways on it.
    constexpr double SEEN[] = {3.0, 1.7, 0.47}, WAYS[] = {1824, 9984, 52432};
    std::vector<char> isFree;
    for (const auto& row : board) {
        for (const auto& code : row) {
            const bool isShut =
                code == "x" || code == "v" || code == "z" || code.find("yzf") == 0 || hasPart(code, "va") || hasPart(code, "ç");
            const bool isBoxed =
                std::ranges::any_of(std::array{"b", "c", "d", "e", "f", "bb"}, [&](auto part) { return hasPart(code, part); });
            // One flat list, row after row, found again by y * cols() + x. That needs rows of
            // equal length.
            isFree.push_back(!isShut && !isBoxed && !hasPart(code, "w"));
        }
    }
    double sum = 0;
    const auto walk = [&](auto& walk, Spot place, size_t length) -> void {
        if (!isInside(place) || !isFree[size_t(place.y * cols() + place.x)]) return;
        if (length >= 3) sum += SEEN[length - 3] / WAYS[length - 3];
        if (length == 5) return;
        // Taken while the way runs over it and given back afterwards, so no way uses a cell twice.
        // This also stops i = 4, the step that stays in place.
        isFree[size_t(place.y * cols() + place.x)] = false;
        for (int i = 0; i < 9; i++) walk(walk, {place.x + i % 3 - 1, place.y + i / 3 - 1}, length + 1);
        isFree[size_t(place.y * cols() + place.x)] = true;
    };
    for (int i = 0; i < rows() * cols(); i++) walk(walk, {i % cols(), i / cols()}, 1);
    // Frogs take their share of the free cells: 4 on 40 leave 0.9, and 0.9 to the power of 3.5
    // cuts the sum to about 0.69. At least 1 is divided by, for boards without a free cell.
    const double share = 1 - double(frogs) / double(std::max<long>(std::ranges::count(isFree, true), 1));
    return sum * std::pow(share, 3.5);
}

// Scores each free cell with worth and puts the colour on the best, the first in reading order
// among equals. The twin isn't scored, it just has to be free.
int Sketch::addHelp(const std::string& color, bool isMirrored) {
    const auto isFree = [&](Spot place) {
        return isCell(place) && (at(place) == "0" || (at(place).size() == 1 && std::isupper(at(place)[0])));
    };
    const auto worth = [&](Spot place) {
        // Distance from the middle weighs little: a corner of a 7 x 7 board loses 0.42, less than
        // one neighbour is worth.
        double sum = neighbours(place) - 0.1 * std::hypot(place.x - (cols() - 1) / 2.0, place.y - (rows() - 1) / 2.0);
        for (int y = place.y - 1; y <= place.y + 1; y++) {
            for (int x = place.x - 1; x <= place.x + 1; x++) {
                if (!isCell({x, y}) || Spot{x, y} == place || isFree({x, y})) continue;
                const bool isInBlast = x == place.x || y == place.y;
                // Something beside it in the same row or column counts once more, so help lands
                // next to boxes and the like. A tile of the same colour costs 2.5, which spreads
                // them out.
                sum += hasPart(at({x, y}), color) ? -2.5 : isInBlast ? 1 : 0;
            }
        }
        return sum;
    };
    std::optional<Spot> best;
    for (int y = 0; y < rows(); y++) {
        for (int x = 0; x < cols(); x++) {
            if (isFree({x, y}) && (!best || worth({x, y}) > worth(*best))) best = {x, y};
        }
    }
    if (!best) return 0;
    int added = 0;
    // Both spots are the same without mirroring or in the middle column. The first pass has then
    // made the code longer, so isFree refuses the second and one tile is counted.
    for (const Spot place : {*best, Spot{isMirrored ? cols() - 1 - best->x : best->x, best->y}}) {
        if (isFree(place)) at(place) = at(place) == "0" ? color : at(place) + "|" + color, added++;
    }
    return added;
}

// The thinnest of the things that these goals want gets a layer more, from the middle outwards, and so does its twin.
void Sketch::thicken(const std::vector<Goal>& of) {
    // Read from the top, and the first row that finds a cell ends the search. A level 100 with
    // boxes turns "b" into "c" but never "c" into "d", which starts at 173.
    static constexpr struct {
        std::string_view goal, from, to;
        int since;  // when players know it well
    } LAYERS[] = {{"boxes", "b", "c", 45},  {"mutator", "m", "j", 153}, {"remove", "r", "t", 63},
                  {"boxes", "c", "d", 173}, {"mutator", "j", "k", 513}, {"boxes", "d", "e", 453}};
    for (const auto& layer : LAYERS) {
        if (number < layer.since || std::ranges::none_of(of, [&](auto& goal) { return goal.type == layer.goal; })) continue;
        // The whole code must match, so "b|s1" doesn't grow. A "t" is static while an "r" is not,
        // so it needs cells without static things on both sides.
        const auto canGrow = [&](Spot place) {
            const auto isWall = [&](int x) { return !isCell({x, place.y}) || isStatic(at({x, place.y})); };
            return at(place) == layer.from && (layer.to != "t" || (!isWall(place.x - 1) && !isWall(place.x + 1)));
        };
        const auto distance = [&](Spot place) { return std::hypot(place.x - (cols() - 1) / 2.0, place.y - (rows() - 1) / 2.0); };
        std::optional<Spot> best;
        for (int y = 0; y < rows(); y++) {
            for (int x = 0; x < cols(); x++) {
                if (canGrow({x, y}) && (!best || distance({x, y}) < distance(*best))) best = {x, y};
            }
        }
        if (!best) continue;
        // canGrow is asked again for the twin, after the first has changed: in the middle column
        // both are one cell, which must not get two layers.
        for (const Spot place : {*best, Spot{cols() - 1 - best->x, best->y}}) {
            if (canGrow(place)) at(place) = layer.to;
        }
        return;
    }
}

void Sketch::ease(int steps) {
    constexpr int MOST_HELP = 3;
    bool isCounted = true;  // all goals: none asks for all that there is
    for (auto& goal : goals) {
        isCounted &= goal.amount > 0 && goal.type != "holes";
        if (goal.amount == 0 || goal.type == "words" || goal.type == "holes") continue;
        // At least 1 for each step: 60 with 2 steps loses 10, 8 with 1 step loses 1. Negative
        // steps add instead.
        const int change = std::max(goal.amount / 12, 1) * steps, supply = supplyOf(goal.type);
        goal.amount = std::max(goal.amount - change, 2);
        // Without machines or rain, a goal may not ask for more than lies on the board. A supply
        // of 0 means the type isn't counted there.
        if (supply > 0 && machines.empty() && rainTurn == 0 && number <= 1400) goal.amount = std::min(goal.amount, supply);
    }
    // Amounts alone have done it when each goal has one and none is of holes; the board then stays
    // untouched.
    if (isCounted) return;
    const bool wantsGreen = std::ranges::any_of(goals, [](auto& goal) { return goal.type == "green_special"; });
    // One of these two loops runs at most, by the sign of steps. Help stops after 3 rounds,
    // however many steps are asked.
    for (int step = 0; step < std::min(steps, MOST_HELP); step++) addHelp(wantsGreen ? "s2" : "s1", true);
    for (int step = 0; step > steps; step--) thicken(goals);
}

void Sketch::harden(size_t goal) {
    auto& [type, amount, letter] = goals.at(goal);
    // 0 already means all there is, so more can come only from another layer on this goal's own
    // things.
    if (amount == 0) return thicken({goals[goal]});
    if (type != "holes" && type != "words") amount += std::max(amount / 8, 1);
}

Value Sketch::toLayout(const Rows& rows) {
    Value::List list;
    for (const auto& row : rows) {
        Value::List cells;
        for (const auto& code : row) {
            // Single digits are written as numbers, "0" as 0; longer codes stay text.
            const bool isNumber = code.size() == 1 && code[0] >= '0' && code[0] <= '9';
            cells.push_back(isNumber ? Value(code[0] - '0') : Value(code));
        }
        list.emplace_back(std::move(cells));
    }
    return list;
}

Value Sketch::toFile(int moves) const {
    Value::Object file{{"id", id.empty() ? std::to_string(number) : id},
                       {"number", std::to_string(number)},
                       {"description", name},
                       {"challenge_type", "plays"},
                       {"challenge_value", moves},
                       {"extra_pieces", Value::List{"box"}},
                       {"stars_points", Value::List{250, 500, 750}}};
    Value::List aims;
    for (const auto& goal : goals) {
        // An amount of 0 is replaced by the count on the board, so the file names a real number.
        Value::Object aim{{"type", goal.type}, {"amount", goal.amount ? goal.amount : supplyOf(goal.type)}};
        if (!goal.letter.empty()) aim["char"] = goal.letter;
        aims.emplace_back(std::move(aim));
    }
    file["goals"] = std::move(aims);
    // Separate layouts for the languages are needed if the boards differ or the letters do. The
    // first language's letters decide for all five.
    if (board.empty() || !spelling[0].empty()) {
        for (size_t i = 0; i < written.size(); i++)
            file[std::string("layout_") + LANGUAGES[i]] = toLayout(spell(board.empty() ? written[i] : board, spelling[i]));
    } else {
        file["layout"] = toLayout(board);
    }
    if (wordSize) file["word_size"] = wordSize;
    if (frogs) file["frogs"] = frogs;
    if (!machines.empty()) file["machine"] = machines;
    if (rainTurn) {
        file["rain_amount"] = rainAmount;
        file["rain_turn"] = rainTurn;
        Value::List kinds(rainKinds.begin(), rainKinds.end());
        file["rain_type"] = std::move(kinds);
    }
    return file;
}

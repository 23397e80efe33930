/*
 * Estimates how much work the goals of a level still need, once on the new board and again at its
 * end, and compares the two. start() fills `total` with one number for each goal, and end()
 * measures the same goals in the same order and sets `isAlmostWin`, so start() has to run first.
 * Goals that are plain counts use what is missing; boxes, moss, illusions and hats are measured
 * from the pieces on the board.
 */
#include "game/level/flow/LevelAlmostWinUtil.h"

#include <optional>
#include <set>

#include "base/config/LevelGoalType.h"
#include "base/net/GameRequestController.h"
#include "game/level/rules/PieceView.h"

namespace {

// Layers beyond the first: 3 gives 2, while 1 and 0 both give 0.
int above(int level) { return std::max(level - 1, 0); }

int getHatDistance(const LevelInstancePieces& pieces, Cell grid) {
    int cost = 0;
    for (const auto* const piece : LevelAlmostWinUtil::getHatWay(pieces, grid)) {
        // A piece with 2 boxes, illusion level 1 and moss level 3 costs 1 + 2 + 0 + 2 = 5.
        cost += 1 + piece->boxLayers + above(piece->getIlustionLevel()) + above(piece->getMossLevel());
    }
    return cost;
}

int measureHats(const LevelInstancePieces& pieces, int missing) {
    int sum = 0, farthest = 0;
    for (const auto& piece : pieces.vPieces()) {
        if (!piece->isHat()) continue;
        const int distance = getHatDistance(pieces, piece->grid());
        sum += distance;
        farthest = std::max(farthest, distance);
        missing--;
    }
    // Hats that are not on the board yet are taken to be as far away as the farthest one there.
    // With 3 missing and two on the board at 4 and 6, that is 10 + 1 * 6 = 16.
    return sum + missing * farthest;
}

// What a goal still needs; none for a goal that can't be measured.
std::optional<int> measure(const LevelGoalModel& goal, const LevelInstancePieces& pieces) {
    using Type = LevelGoalType;
    const int missing = goal.amount - goal.current;
    for (const auto type :
         {Type::CHARS, Type::VOGAL, Type::CONSONANT, Type::BLUE_SPECIAL, Type::GREEN_SPECIAL, Type::WORDS, Type::POINTS}) {
        if (goal.type == type) return missing;
    }
    if (goal.type == Type::HOLES) return measureHats(pieces, missing);
    int sum = 0;
    for (const auto& piece : pieces.vPieces()) {
        const int boxes = piece->boxLayers, illusion = piece->getIlustionLevel(), moss = piece->getMossLevel();
        if (goal.type == Type::BOXES) {
            sum += boxes;
        } else if (goal.type == Type::MUTATOR) {
            if (illusion > 0) sum += illusion + boxes + above(moss);
        } else if (goal.type == Type::MOSS) {
            if (moss > 0) sum += moss + boxes + above(illusion);
        } else {
            return {};
        }
    }
    return sum;
}

}

std::vector<PieceView*> LevelAlmostWinUtil::getHatWay(const LevelInstancePieces& pieces, Cell grid) {
    auto& level = *pieces.level;
    std::vector<PieceView*> way;
    std::set<std::pair<int, int>> seen;  // portals may lead in a circle
    // The walk starts in the cell below the hat and ends at the exit, at the lower edge or at a
    // cell it has already visited.
    for (grid.y++; grid.y < level.row && seen.emplace(grid.x, grid.y).second; grid.y++) {
        const auto& cell = level.getCell(grid);
        if (cell.ground == LevelCell::Ground::exit) break;
        auto* const piece = pieces.at(grid);
        if (!piece) continue;
        way.push_back(piece);
        if (!cell.portal || cell.isEntrance) continue;
        for (int x = 0; x < level.col; x++) {
            const auto& top = level.getCell({x, 0});
            if (top.portal != cell.portal || !top.isEntrance) continue;
            // The way goes on at the entrance with the same portal in the top row. The loop adds 1
            // to y before it looks at a cell, so -1 leads to row 0.
            grid = {x, -1};
            break;
        }
    }
    return way;
}

void LevelAlmostWinUtil::start(const LevelInstancePieces& pieces) {
    isAlmostWin = false;
    total.clear();
    // A goal that can't be measured gets 0 to keep the indices in step with the goals.
    for (const auto& goal : pieces.level->vGoals) total.push_back(measure(goal, pieces).value_or(0));
}

void LevelAlmostWinUtil::end(const LevelInstancePieces& pieces) {
    const auto& goals = pieces.level->vGoals;
    // Without a measured start for these goals there is nothing to compare, and the earlier
    // verdict stays.
    if (total.size() != goals.size()) return;
    isAlmostWin = true;
    for (size_t i = 0; i < goals.size(); i++) {
        const auto left = measure(goals[i], pieces);
        // One goal that fails is enough for a no. From a start of 20, 4 left pass (4 * 5 <= 20)
        // and 5 do not. With a start of 0, only exactly 1 left passes.
        isAlmostWin &= left && (*left == 1 || (total[i] > 0 && *left * 5 <= total[i]));
    }
}

bool LevelAlmostWinUtil::getIsAlmostWin(const LevelInstancePieces& pieces) {
    // Measures again and so overwrites `isAlmostWin`, which other callers read directly.
    end(pieces);
    return isAlmostWin;
}

void LevelAlmostWinUtil::saveIsClose(const LevelModel& level) {
    Value::List types, wanted, reached;
    // The three lists keep the order of the goals, so an index means the same goal in each.
    for (const auto& goal : level.vGoals) {
        types.push_back(goal.type);
        wanted.push_back(Value::Object{{"amount", goal.amount}, {"type", goal.type}});
        reached.push_back(Value::Object{{"amount", goal.current}, {"type", goal.type}});
    }
    auto& server = GameRequestController::getInstance();
    server.saveLossLog(Value::Object{{"bombExploded", level.bombExploded},
                                     {"amount", reached},
                                     {"usedPowers", level.usedPowers},
                                     {"clickedExit", false},
                                     {"usedContinue", level.usedContinue},
                                     {"level_id", level.id}});
    server.saveLevelInfo(Value::Object{{"type", types}, {"amount", wanted}, {"level_id", level.id}, {"len", int(types.size())}});
}

/*
 * Lists the elements that a level design holds, such as moss, machines or saucers, in the order of
 * the levels that introduce them. Three constant tables drive the search: one tests the cells of
 * the board, the other two compare the beginnings of codes. The search walks the tables in turn,
 * gathers what it finds and sorts that by level. The question about bombs goes through this list,
 * while the last two functions look at the design's saucers and machines themselves. Nothing is
 * kept between calls.
 */
#include "tools/levels/Elements.h"

#include <algorithm>

namespace {

using Kind = PieceModel::Kind;

// Layers are compared by exact number, so a double box is not also found as a single one. One cell
// can still give several elements: a blue piece in a single box counts for boxes and for gifts,
// but not for blue. Fireworks in a single box count for rockets and not for boxes.
constexpr struct {
    std::string_view name;
    int since;
    bool (*isIn)(const LevelCell&);
} ON_BOARD[] = {
    {"blue", 2, [](auto& cell) { return cell.piece.color == PieceModel::Color::blue && cell.piece.boxLayers == 0; }},
    {"green", 4, [](auto& cell) { return cell.piece.color == PieceModel::Color::green && cell.piece.boxLayers == 0; }},
    {"moss", 6, [](auto& cell) { return cell.hasMoss; }},
    {"numbers", 10, [](auto& cell) { return cell.piece.multiplier > 1; }},
    {"boxes", 11, [](auto& cell) { return cell.piece.boxLayers == 1 && !cell.piece.isFireworks; }},
    {"hats", 21, [](auto& cell) { return cell.piece.kind == Kind::hat; }},
    {"illusions", 31, [](auto& cell) { return cell.piece.illusion == 1; }},
    {"double boxes", 41, [](auto& cell) { return cell.piece.boxLayers == 2; }},
    {"covers", 51, [](auto& cell) { return cell.piece.mossLayers == 1; }},
    {"empty cells", 71, [](auto& cell) { return cell.isBoard() && !cell.hasPiece; }},
    {"gifts", 76, [](auto& cell) { return cell.piece.color != PieceModel::Color::none && cell.piece.boxLayers > 0; }},
    {"double covers", 111, [](auto& cell) { return cell.piece.mossLayers == 2; }},
    {"portals", 121, [](auto& cell) { return cell.portal != 0; }},
    {"super illusions", 141, [](auto& cell) { return cell.piece.illusion == 2; }},
    {"belts", 151, [](auto& cell) { return cell.walker != 0; }},
    {"triple boxes", 161, [](auto& cell) { return cell.piece.boxLayers == 3; }},
    {"rockets", 181, [](auto& cell) { return cell.piece.isFireworks; }},
    {"bombs", 201, [](auto& cell) { return cell.piece.isTicking; }},
    {"rocks", 221, [](auto& cell) { return cell.piece.kind == Kind::rock; }},
    {"blockers", 281, [](auto& cell) { return cell.piece.kind == Kind::movingObstacle; }},
    {"ice", 301, [](auto& cell) { return cell.hasIce; }},
    {"triple covers", 321, [](auto& cell) { return cell.piece.mossLayers == 3; }},
    {"fourfold boxes", 441, [](auto& cell) { return cell.piece.boxLayers == 4; }},
    {"mega illusions", 501, [](auto& cell) { return cell.piece.illusion == 3; }},
    {"pink", 721, [](auto& cell) { return cell.piece.color == PieceModel::Color::pink; }},
    {"fourfold covers", 821, [](auto& cell) { return cell.piece.mossLayers == 4; }},
};

// By the beginning of a machine's type, or of a saucer's code.
constexpr struct {
    std::string_view name;
    int since;
    // No code may begin with another one of the same table, or a single machine or saucer would be
    // listed as two elements.
    std::string_view code;
} MACHINES[] = {{"blue machine", 81, "blue"},    {"number machine", 241, "normal"},    {"box machine", 255, "boxes"},
                {"blocker machine", 281, "mo"},  {"illusion machine", 361, "mutator"}, {"letter machine", 451, "letter"},
                {"green machine", 621, "green"}, {"bomb machine", 641, "bomb"},        {"pink machine", 781, "pink"}},
  SAUCERS[] = {{"blue saucers", 401, "s1"}, {"green saucers", 401, "s2"},   {"box saucers", 421, "b"},
               {"bomb saucers", 664, "n"},  {"illusion saucers", 801, "m"}, {"pink saucers", 841, "s3"}};

}

std::vector<Elements::Element> Elements::of(const LevelDesign& design) {
    constexpr Cell NOWHERE{-1, -1};
    std::vector<Element> found;
    for (const auto& [name, since, isIn] : ON_BOARD) {
        for (int i = 0; i < design.row * design.col; i++) {
            // Cells are counted row by row: on a board of 7 columns, 16 is column 2 of row 2, both
            // counted from 0.
            const Cell grid{i % design.col, i / design.col};
            if (!isIn(design.getCell(grid))) continue;
            found.push_back({name, since, grid});
            // One cell is enough, so an element is listed once however often it occurs.
            break;
        }
    }
    if (design.frogs > 0) found.push_back({"frogs", 101, NOWHERE});
    for (const auto& known : MACHINES) {
        const auto isOne = [&](auto& machine) { return machine.type.starts_with(known.code); };
        if (std::ranges::any_of(design.levelMachine, isOne)) found.push_back({known.name, known.since, NOWHERE});
    }
    for (const auto& known : SAUCERS) {
        const auto isOne = [&](auto& kind) { return kind.starts_with(known.code); };
        // With a rainTurn of 0 the kinds in rainType count for nothing.
        if (design.rainTurn > 0 && std::ranges::any_of(design.rainType, isOne)) found.push_back({known.name, known.since, NOWHERE});
    }
    // Stable, so that elements of the same level stay in the order of the search: at 281 the
    // blockers of the board come before the blocker machine.
    std::ranges::stable_sort(found, {}, &Element::since);
    return found;
}

bool Elements::hasBombs(const LevelDesign& design) {
    // Goes by the names in the tables, where bombs, bomb machine and bomb saucers begin this way.
    // Renaming one of them changes the answer.
    return std::ranges::any_of(of(design), [](auto& element) { return element.name.starts_with("bomb"); });
}

bool Elements::hasBombSaucers(const LevelDesign& design) {
    return design.rainTurn > 0 && std::ranges::any_of(design.rainType, [](auto& kind) { return kind.starts_with("n"); });
}

bool Elements::getsBoxes(const LevelDesign& design) {
    return (design.rainTurn > 0 && std::ranges::count(design.rainType, "b")) ||
           std::ranges::count(design.levelMachine, "boxes", &LevelMachineModel::type);
}

#pragma once
#include <string_view>

#include "game/level/rules/LevelDesign.h"

// The things that levels are made of, and where on the road players meet them.
namespace Elements {

struct Element {
    std::string_view name;
    int since;    // the level that teaches it
    Cell grid{};  // the first that has it; -1, -1 for what is not on the board
};
// In the order of the road.
std::vector<Element> of(const LevelDesign& design);
bool hasBombs(const LevelDesign& design);  // on the board, from machines or from saucers
bool hasBombSaucers(const LevelDesign& design);
bool getsBoxes(const LevelDesign& design);  // from saucers or machines

}

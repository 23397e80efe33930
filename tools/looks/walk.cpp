#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "tests/support/Traveller.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit walk("walk:FROM-TO", "a player's way through these levels: a numbered picture of each step, beside the file",
                          [](const std::string& detail) {
                              const auto ends = Text::split(detail, "-");
                              startGame(std::stoi(ends.front()));
                              Traveller traveller(Robot::middle);
                              traveller.onSight = Exhibit::photograph;
                              traveller.travelTo(std::stoi(ends.back()) + 1);
                              return Stage::get().area;
                          });

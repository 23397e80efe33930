#pragma once

// How many of a hundred middling players shall win a level at their first try. Levels become harder along the road, and go up and down like
// waves: whoever has lost one finds the next one easier.
namespace Wave {
double targetOf(int level);  // 0 to 1

// However hard a level is, it is fair.
constexpr double CHANCE = 0.3;        // weak players win so often at their third try
constexpr double BURSTS = 0.1;        // a bomb ends no more of their plays
constexpr int MOVES_UNDER_BOMBS = 9;  // levels whose saucers bring bombs have no more
constexpr double LAG = 0.12;          // no language wins so much less than the mean
}

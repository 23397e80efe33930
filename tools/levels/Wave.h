#pragma once

// How many of a hundred middling players shall win a level at their first try. Levels become harder along the road, and go up and down like
// waves: whoever has lost one finds the next one easier.
namespace Wave {
double targetOf(int level);  // 0 to 1
// The same for the seasonal event. Its waves are low, for nobody gets more moves there after a loss.
double seasonTargetOf(int level);

constexpr int FIRST_WITH_HELP = 22;               // before, the game gives no moves after losses, and levels may have more at once
constexpr int FEWEST_MOVES = 6, MOST_MOVES = 13;  // at the first try: a long level is a wall for the weak and a walk for the strong
constexpr int MOVES_UNDER_BOMBS = 9;              // levels whose saucers bring bombs have no more
constexpr int FEWEST_MOVES_WITH_BOMBS = 9;        // for they must be able to end the level
}

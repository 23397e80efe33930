#pragma once

// How many of a hundred middling players shall win a level at their first try. Levels become harder along the road, and go up and down like
// waves: whoever has lost one finds the next one easier.
namespace Wave {
double targetOf(int level);  // 0 to 1
}

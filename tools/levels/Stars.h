#pragma once
#include "tools/levels/Rules.h"

// The points for which a level gives its stars. They shall tell how well somebody has played.
namespace Stars {

// The stars that a win deserves for its moves alone: two with half of them left, three with two thirds.
int earnedBySpeed(int needed, int moves);
// Whether that can be kept: very few wins so quick are mere luck, and tell nothing.
bool arePromised(const Record& record, const Terms& terms, int stars);
// By the middle robot's wins: the first star for each, the second for the better half, the third for the best 15 %, and for the quick ones.
std::array<int, 3> pointsOf(const Record& record, const Terms& terms);
// Whether the points of the level's file are nearly right, however often quick wins are thought to happen: then it keeps them.
bool suit(const Record& record, const Terms& terms);

}

#pragma once

namespace VersusUtil {

// Draws the level of a new challenge: none of the owl's, and none that ends in 6.
int getLevel();

}

#pragma once
#include "runtime/core/Callback.h"

// The steps into a side mode's level and out of it that all modes take alike.
namespace ModeUtil {

// False when the player has no life to play with: the lives window opens then.
bool checkLife();

// Nothing takes a touch until the level's board is there. The windows that have led here close in between: the map is locked by then, so
// that no due window takes their place, and the top bar that they give back still goes with the map.
void showGameScreen(const Callback& closeWindows = {});
void showMap();  // from the game's screen

}

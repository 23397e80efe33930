#pragma once

// The steps into a side mode's level and out of it that all modes take alike.
namespace ModeUtil {

// False when the player has no life to play with: the lives window opens then.
bool checkLife();

// Nothing takes a touch until the level's board is there. The window that has led here closes afterwards: before, it would let the map's
// next due window open.
void showGameScreen();
void showMap();  // from the game's screen

}

#pragma once
#include <string>

// Starts the game for a guest who has got to this level, and waits for the map; the first level follows without one.
void startGame(int highestLevel);

// Goes from the map to the level that has been loaded.
void openLevel();

// One step of the exhibit "road": seconds, a button's name, "win3", "photo" and so on.
void takeStep(const std::string& what);

#pragma once
#include <string_view>
#include <vector>

class DisplayObject;

// What people see on the screen.
namespace Sight {

// Whether a finger on its middle would miss it.
bool isCovered(const DisplayObject& button);
// Those that a finger would hit: of the grey sheet while it is open, else of windows, live clips and the screen beneath.
std::vector<DisplayObject*> buttonsInReach();
// The topmost of them whose name or picture is called so; or none.
DisplayObject* findInReach(std::string_view name);

// The map, with no window, indicator or lock, and no window to come.
bool isMapFree();

// The figures in the top bar.
int readLives();
int readGold();

}

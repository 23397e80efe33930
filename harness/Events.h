#pragma once
#include "harness/Modes.h"
#include "harness/Windows.h"

class DisplayObject;

// Friend challenges, the seasonal event and the chests. Nothing in the game leads to them: these open their entries.
namespace Events {

// With the map on the screen. The entry is there from then on, whenever the map is.
void openVersus();
void openSeason();
void openChests();

// The button that closes the topmost of their windows, or takes its prize. None when no such window is open.
DisplayObject* findWayOut();

// Sets the calendar to 10 February.
void goToSeason();

NamedMode versusMode();
NamedMode seasonMode();
NamedMode chestMode();
std::vector<NamedWindow> withWindows(std::vector<NamedWindow> others);

}

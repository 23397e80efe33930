#pragma once
#include <functional>
#include <string_view>

#include "harness/Folder.h"
#include "runtime/time/Steps.h"

// One start of the whole game, in a process of its own, on a folder with whatever earlier acts have saved there. What the test has set up
// by then (network, languages, servers) holds for the act, and nothing of the act reaches the test but its failures. It ends when `play`
// does.
void act(const StorageFolder& folder, const std::function<void()>& play);

// For tests of many starts: the acts that follow have fewer pixels to draw.
void useSmallScreen();

// Pulls the plug in the middle of an act.
void pullThePlug();

// Lets time pass until a screen is there, with nothing above it. False when that takes longer than so many seconds.
bool reach(std::string_view screen, double seconds = 5);

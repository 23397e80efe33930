#pragma once
#include "runtime/core/Callback.h"

// The drawings of the game's windows.
namespace MCFiles {

// Draws some of them unseen, behind the loading screen and one in each frame: the drawings and their fonts have been read then, and the
// player's first window opens at once.
void init(const Callback& then);

}

#pragma once

// The drawings of the game's windows.
namespace MCFiles {

// Draws some of them unseen, one on each of the next steps: the drawings and their fonts have been read then, and the player's first window
// opens at once.
void init();

}

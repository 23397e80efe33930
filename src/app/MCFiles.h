#pragma once

// The drawings of the game's windows.
namespace MCFiles {

// Draws some of them unseen, behind the loading screen: fonts, caches and memory are ready then, and the player's first window opens at
// once.
void init();

}

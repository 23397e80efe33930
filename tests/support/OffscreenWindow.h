#pragma once
#include <cstdlib>

#include "runtime/gpu/Renderer.h"
#include "runtime/gpu/Window.h"

// A window that nobody sees, drawn by the real renderer.
struct OffscreenWindow : Window {
    OffscreenWindow(int width, int height) : Window({"Test", {}, width, height, 0}) {}

private:
    static inline const int chosen = setenv("SDL_VIDEODRIVER", "offscreen", 1);
};

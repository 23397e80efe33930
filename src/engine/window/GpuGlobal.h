#pragma once

class Container;
class GpuRoot;

// The layers of the game, from everywhere.
struct GpuGlobal {
    static inline GpuRoot* GAME = nullptr;
    static inline Container* CONTAINER = nullptr;  // below: map, board, what surrounds it, and the backdrops of windows
    static inline Container* FRONT = nullptr;      // above: windows, the top bar, powers, floating texts
};

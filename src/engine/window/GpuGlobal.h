#pragma once

class Container;
class GpuRoot;

// The layers of the game, from everywhere.
struct GpuGlobal {
    static inline GpuRoot* GAME = nullptr;
    static inline Container* CONTAINER = nullptr;  // below: map, board and what surrounds it
    static inline Container* FRONT = nullptr;      // above: windows, lessons, the top bar, floating texts
};

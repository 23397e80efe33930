#pragma once
#include "runtime/display/Geometry.h"

// The wave that runs from a blast over the board. It only moves pictures; places and ways are pixels of the stage.
struct BoardShock {
    // `strength`: how far it shoves the nearest tiles, in the units of the art.
    static void add(Point middle, double strength);

    // How far a tile that lies there is shoved just now.
    static Point shoveAt(Point place);
    // How fast a tile is thrown that a blast takes from there in this very step, in pixels a frame.
    static Point throwAt(Point place);
};

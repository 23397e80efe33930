#pragma once

// A place on the board: column and row, both counted from 0 at the top left.
struct Cell {
    int x = 0, y = 0;
    bool operator==(const Cell&) const = default;
};

// Where a tile stands before it is placed, and while a shuffle holds it.
constexpr Cell NOWHERE{-1, -1};

#pragma once

struct LevelScale {
    static constexpr double SCALE = 47;
    static constexpr double SCALE_PCT = 1;  // of the vertical offsets of store and invite windows
};

#pragma once

struct Settings {
    static inline double FPS = 60;
    static constexpr double TIME_STEP = 1.0 / 60;  // one frame, in seconds: the delay of calls that wait for the next one
};

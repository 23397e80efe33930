#pragma once

class LevelView;

struct LevelRainUtil {
    // Saucers come, each to a plain tile, and change it: into what the level's `rainType` allows.
    static void checkRain(LevelView& view);
};

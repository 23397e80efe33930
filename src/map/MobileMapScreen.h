#pragma once

class MobileMapScreen {
public:
    static inline bool isEnable = true;

    // While a window lies over the map or the level, nothing below takes touches.
    static void disable();
    static void enable();
};

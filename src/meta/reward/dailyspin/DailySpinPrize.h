#pragma once
#include <string_view>

// One item of the lucky wheel.
struct DailySpinPrize {
    std::string_view type;  // "GOLD", "MOVES", "SHUFFLE", "HAMMER" or "WAND"
    int amount;
    int winPercentage;  // its chance whenever the draw comes by
    int iconFrame;
    std::string_view item = "";  // in the inventory; empty for gold
};

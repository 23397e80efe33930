#pragma once
#include <cstdint>
#include <vector>

class ClipText;

// Outlines for the letters of tiles that are drawings; those of the board have theirs in their fonts.
struct PieceFilterUtil {
    // A shadow right under the letter, so strong that its blur becomes a hard edge.
    struct Glow {
        uint32_t color;
        double blur = 2;  // how far it reaches
    };

    // Made once for each colour.
    static const std::vector<Glow>& getFilter(uint32_t color);
    static void apply(ClipText& text, const std::vector<Glow>& filters);
};

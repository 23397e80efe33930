#pragma once
#include <cstdint>
#include <vector>

#include "runtime/device/LargePages.h"

// Pixels as cairo makes them: 0xAARRGGBB, colours multiplied by their opacity, row after row without gaps.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint32_t, LargePages<uint32_t>> pixels;

    Bitmap() = default;
    Bitmap(int width, int height, uint32_t fill = 0) : width(width), height(height), pixels(size_t(width) * size_t(height), fill) {}
    uint32_t at(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }
};

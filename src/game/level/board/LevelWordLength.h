/*
 * Sets the shortest length that counts as a word.
 */
#pragma once
#include <cstddef>

struct LevelWordLength {
    static constexpr size_t MINIMUM = 3;
    static constexpr bool hasMininumLength(size_t length) { return length >= MINIMUM; }
};

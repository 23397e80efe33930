#pragma once
#include <algorithm>
#include <random>

// Random numbers, from two sources with seeds of their own: a sparkle never changes a level.
class Random {
public:
    static Random& rules();
    static Random& looks();

    void seed(uint64_t value) { source.seed(value); }

    // From 0 up to, not including, 1.
    double number() { return double(source() >> 11) * 0x1p-53; }
    // From 0 up to, not including, `count`.
    int below(int count) { return int(number() * count); }

    template <class List>
    void shuffle(List& list) {
        for (int i = int(list.size()) - 1; i > 0; i--) std::swap(list[size_t(i)], list[size_t(below(i + 1))]);
    }

private:
    std::mt19937_64 source{std::random_device{}()};
};

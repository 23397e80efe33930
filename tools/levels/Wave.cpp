#include "tools/levels/Wave.h"

#include <algorithm>
#include <cmath>

namespace {

// Points of percent for each place in a ten.
constexpr double PLACES[] = {12, 4, -10, 0, 6, 10, -2, -22, 8, -6};

// The first three levels of everything new are easier than their places.
constexpr int NEWS[][3] = {
    {31, 32, 34},    {36, 43, 48},    {38, 47, 59},    {41, 42, 44},    {51, 52, 54},    {55, 65, 69},    {71, 72, 74},
    {76, 77, 79},    {81, 82, 84},    {101, 102, 104}, {111, 112, 114}, {121, 122, 124}, {141, 142, 144}, {151, 152, 154},
    {161, 162, 164}, {181, 182, 184}, {201, 202, 204}, {221, 222, 224}, {281, 282, 284}, {301, 302, 304}, {321, 322, 324},
    {401, 402, 404}, {441, 442, 444}, {501, 502, 504}, {721, 722, 724}, {821, 822, 824},
};
constexpr int SWITCH = 97;  // the last power, whose lesson stands alone

// The daily challenge borrows levels, and wants them to be like the first, third or fourth of their ten.
constexpr int LIKE_FIRST[] = {40, 90, 584, 857, 888, 910, 920, 942, 948, 963, 970};
constexpr int LIKE_THIRD[] = {684, 714, 737, 745, 752, 805, 871, 964, 977};
constexpr int LIKE_FOURTH[] = {210, 591, 671, 673, 759, 790, 793, 833, 938, 943, 960};

// Levels of four moves and three are all easy, for the game never gives more on them.
constexpr int ONE_BREATH[] = {701, 702, 703, 704, 705, 707, 708, 709, 711, 712, 713, 715, 716, 717, 719};

constexpr int LAST_OF_NEWCOMERS = 30;  // who have five lives, and little gold yet

double hardestOf(int level) {
    if (level <= LAST_OF_NEWCOMERS) return 92;
    if (level % 10) return 30;
    // Weak players would need more tries for the points of a harder owl than they have lives. On Mondays the daily challenge is three owls,
    // and begins with an easy one.
    return std::ranges::count(LIKE_FIRST, level) ? 92 : std::ranges::count(LIKE_FOURTH, level) ? 87 : 82;
}

}

double Wave::targetOf(int level) {
    if (level < FIRST_WITH_HELP) return 0.98;
    for (const auto& [first, second, third] : NEWS) {
        if (level == first) return 0.9;
        if (level == second) return 0.85;
        if (level == third) return 0.75;
    }
    if (level == SWITCH) return 0.9;
    if (std::ranges::count(ONE_BREATH, level)) return 0.78;
    constexpr double CHAPTERS[] = {3, 1, 0, -1, -3};
    const double place = std::ranges::count(LIKE_FIRST, level)    ? PLACES[0]
                         : std::ranges::count(LIKE_THIRD, level)  ? PLACES[2]
                         : std::ranges::count(LIKE_FOURTH, level) ? PLACES[3]
                         : level % 20 == 0                        ? -14
                                                                  : PLACES[(level - 1) % 10];
    const double road = 62 + 36 * std::exp2(-level / 90.0), wave = place + CHAPTERS[(level - 1) / 20 % 5];
    return std::clamp(road + std::min(1.0, level / 60.0) * wave, hardestOf(level), 98.0) / 100;
}

double Wave::seasonTargetOf(int level) {
    constexpr double OWL = 0.94;  // any harder, and weak players can't get the points
    return level % 10 == 0 ? OWL : (86 + PLACES[(level - 1) % 10] / 2) / 100;
}

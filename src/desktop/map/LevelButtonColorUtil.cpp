/*
 * Picks a level's colours, share names and frames from one table, with bosses set apart by their
 * number.
 */
#include "desktop/map/LevelButtonColorUtil.h"

#include "meta/map/section/SectionModel.h"

namespace {
constexpr uint32_t BOSS = 0x333333, THREE_STARS = 0xD68005;

struct Colors {
    uint32_t face, text;
    std::string_view name, image;
    int frame;
};

// The first row stands for any other index.
constexpr Colors COLORS[] = {
    {0, 0, "amarela", "amarela", 0},          {0xF8B04E, 0xFDC145, "amarela", "1", 6}, {0x4B6A09, 0x6B9A1A, "verde", "2", 5},
    {0x4F236E, 0x5D2B7D, "roxo", "3", 4},     {0x1197CA, 0x1DADEC, "azul", "4", 3},    {0xE0286B, 0xFB3779, "rosa", "5", 2},
    {0xA5051E, 0xD71329, "vermelho", "6", 1},
};

const Colors& row(int color) { return COLORS[color >= 1 && color <= 6 ? color : 0]; }
}

// Three stars win over a boss. The default number -1 leaves a remainder of -1, so it doesn't count
// as a boss by itself.
uint32_t LevelButtonColorUtil::getColorByID(int color, int number, bool hasThreeStars) {
    if (hasThreeStars) return THREE_STARS;
    return number % 10 == 0 || color == 9 ? BOSS : row(color).face;
}

uint32_t LevelButtonColorUtil::getTextColorByNumber(int number) {
    const LevelButtonModel level{number, {}, nullptr};
    return level.isBoss() ? BOSS : row(level.color()).text;
}

// Twenty is tested first because its multiples are multiples of ten too: 40 gives "chefe2", 30
// gives "chefe".
std::string_view LevelButtonColorUtil::getShareColorNameByNumber(int color, int number) {
    return number % 20 == 0 ? "chefe2" : number % 10 == 0 ? "chefe" : row(color).name;
}

std::string_view LevelButtonColorUtil::getAutoShareImage(int color, int number) {
    return number % 20 == 0 ? "8" : number % 10 == 0 ? "7" : row(color).image;
}

// Wraps higher colours instead of falling back: 7 becomes 1 and gives frame 6. Colour 0 stays 0
// and gives frame 0.
int LevelButtonColorUtil::getFrameByColor(int color) { return row((color - 1) % 6 + 1).frame; }

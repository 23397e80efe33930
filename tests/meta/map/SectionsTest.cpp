/*
 * Checks the packaged map sections against their level data and against one another. `load` turns
 * a section's JSON and texture package into a `Section`, noting mismatches on the way, and the
 * test then climbs through the numbers while holding on to the section below. Positions are judged
 * by geometry, while roads and seams are judged by mean colours read from the picture's own
 * pixels.
 */
#include <gtest/gtest.h>

#include "runtime/core/Text.h"
#include "runtime/display/AssetManager.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

namespace {

constexpr int SECTIONS = 200, PART = 40, WIDTH = 760, HEIGHT = 600;

struct Section {
    std::vector<Point> levels;  // the middles of the buttons
    Ref<Texture> picture;

    // The mean colour around a point of the map.
    std::array<double, 3> color(double x, double y, int reach = 4) const {
        // Map units and pixels may differ, so the point is scaled by pixels per unit: at a density
        // of 2, the point (380, 53) reads around pixel (760, 106). `reach` is counted in pixels
        // and is not scaled.
        const auto& pixels = *picture->page->pixels();
        const double density = pixels.width / picture->width;
        std::array<double, 3> sum{};
        for (int dy = -reach; dy <= reach; dy++) {
            for (int dx = -reach; dx <= reach; dx++) {
                const uint32_t pixel = pixels.at(int(x * density) + dx, int(y * density) + dy);
                // The shift binds tighter than the mask, so the channels come from bits 16, 8 and
                // 0: 0x102030 adds 16, 32 and 48.
                for (int i = 0; i < 3; i++) sum[size_t(i)] += pixel >> (16 - 8 * i) & 255;
            }
        }
        for (auto& part : sum) part /= (2 * reach + 1) * (2 * reach + 1);
        return sum;
    }
};

// The largest gap in a single channel decides, not the sum: (10, 20, 30) and (15, 18, 42) differ
// by 12.
double difference(const std::array<double, 3>& a, const std::array<double, 3>& b) {
    return std::max({std::abs(a[0] - b[0]), std::abs(a[1] - b[1]), std::abs(a[2] - b[2])});
}

// Expectations here do not end the function, so a section can come back incomplete; the caller has
// to look at `HasFailure` before using it.
Section load(int number) {
    const auto text = Files::read(Files::package / Text::join("json/sections/section_", number < 10 ? "0" : "", number, ".json"));
    const Value file = Json::read(text.value_or("null"));
    EXPECT_EQ(file["id"].toInt(), number);
    EXPECT_EQ(file["background_height"].toInt(), HEIGHT);
    Section section;
    for (const auto& level : file["levels"].list()) {
        // Numbers run on through the sections, ten in each, and the growing list serves as the
        // index: section 3 expects 21 to 30.
        const int expected = (number - 1) * 10 + int(section.levels.size()) + 1;
        EXPECT_EQ(level["id"].toInt(), expected);
        EXPECT_EQ(level["number"].toInt(), expected);
        section.levels.push_back({level["posX"].toInt() + 29., level["posY"].toInt() + 33.});
    }
    EXPECT_EQ(section.levels.size(), 10u);

    AssetManager assets;
    const auto path = Files::package / "android" / Text::join("section_", number);
    const auto game = Text::join("game_", number);
    assets.load(path.string() + ".png", game);
    assets.load(path.string() + ".xml");
    const auto background = assets.getTexture(game);
    EXPECT_TRUE(background && background->width >= 480 && background->height == 640);
    // The files carry the plain number but the texture inside pads it: section 7 comes from
    // section_7.png and is asked for as section_07.
    section.picture = assets.getTexture(Text::join("section_", number < 10 ? "0" : "", number));
    EXPECT_TRUE(section.picture && section.picture->width == WIDTH && section.picture->height == HEIGHT);
    return section;
}

// Beside each button the player's picture stands on the left and a friend's on the right. They need room on the map and cover no other
// level.
void expectRoom(const std::vector<Point>& levels) {
    for (const auto& level : levels) {
        // The two pictures reach from 72 left to 80 right of the middle, so a level's x has to lie
        // between 72 and 680.
        const Rect mine{level.x - 72, level.y - 26, 40, 40}, friends{level.x + 36, level.y - 20, 44, 44};
        EXPECT_TRUE(mine.x >= 0 && friends.x + friends.width <= WIDTH && level.y >= 50 && level.y <= HEIGHT - 50);
        for (const auto& other : levels) {
            const Rect button{other.x - 30, other.y - 30, 60, 66};
            if (&other == &level) continue;
            EXPECT_TRUE(mine.within(button).isEmpty() && friends.within(button).isEmpty());
        }
    }
}

}

class MapSections : public testing::TestWithParam<int> {};

TEST_P(MapSections, LeadOnFromOneToTheNext) {
    Files::package = "build/package";
    Texture::needsPixels = true;
    Section below;
    // The upper end is included, so neighbouring runs share a section (1 to 41, 41 to 81) and the
    // seam between them is compared too.
    for (int number = GetParam(); number <= std::min(GetParam() + PART, SECTIONS); number++) {
        SCOPED_TRACE(Text::join("section ", number));
        const Section section = load(number);
        // `color` follows the picture pointer and the distance below indexes ten levels, so
        // nothing may go on with a broken section.
        if (HasFailure()) return;
        expectRoom(section.levels);
        const auto road = section.color(380, 53);
        for (const auto& level : section.levels)
            EXPECT_LT(difference(section.color(level.x, level.y, 12), road), 40) << "a level off the road";
        if (below.picture) {
            // Where two meet there is water, and the middle of a bridge that looks the same in all of them.
            for (int x = 8; x < WIDTH - 8; x += 4) {
                const bool isBridge = x > 330 && x < 430;
                // Higher numbers lie further up: the bottom edge of this section meets the top
                // edge of the one before.
                const auto above = section.color(x, HEIGHT - 2, 2), under = below.color(x, 2, 2);
                EXPECT_LT(difference(above, isBridge ? below.color(x, HEIGHT - 2, 2) : under), 12) << "a seam at " << x;
                EXPECT_LT(difference(under, section.color(x, 2, 2)), 12) << "a seam at " << x;
            }
            // The mean distance between levels of the same index: ten levels each moved by 120
            // give 120, which is enough.
            double apart = 0;
            for (size_t i = 0; i < 10; i++)
                apart += std::hypot(section.levels[i].x - below.levels[i].x, section.levels[i].y - below.levels[i].y) / 10;
            EXPECT_GT(apart, 100) << "the same road twice";
        }
        below = section;
    }
}

INSTANTIATE_TEST_SUITE_P(From, MapSections, testing::Range(1, SECTIONS, PART));

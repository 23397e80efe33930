/*
 * Puts pictures on one page, writes it as a PNG and lists their places in an XML node. write()
 * sorts the pictures, tries page widths with pack() and keeps the one with the fewest pixels, then
 * copies each picture to its place.
 */
#include "tools/atlas/Atlas.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "runtime/core/Text.h"
#include "runtime/display/Png.h"

// Rounds to thousandths: 1.23456 is written as 1.235.
void set(pugi::xml_node node, const char* name, double number) {
    node.append_attribute(name).set_value(Text::of(std::round(number * 1000) / 1000).c_str());
}

// Rows of equal height, the highest pictures first. Returns how high the page gets.
int Atlas::pack(int width) {
    int x = 0, y = 0, row = 0;
    for (auto& picture : pictures) {
        const auto& pixels = picture.pixels;
        // On a width of 10, pictures of 6x5 and 4x3 fill a row exactly; a 3x2 one then starts the
        // next at y = 5, and the height is 7.
        if (x + pixels.width > width) {
            x = 0;
            y += std::exchange(row, 0);
        }
        picture.x = x;
        picture.y = y;
        x += pixels.width;
        row = std::max(row, pixels.height);
    }
    return y + row;
}

void Atlas::write(const std::filesystem::path& folder, const std::string& name, pugi::xml_node atlas) {
    // The first picture of a row is its highest, so little is lost below the others. Equal heights
    // keep their order.
    std::stable_sort(pictures.begin(), pictures.end(), [](auto& a, auto& b) { return a.pixels.height > b.pixels.height; });
    int widest = 512;
    for (const auto& picture : pictures) widest = std::max(widest, picture.pixels.width);
    // The page with the fewest pixels: all of them stay in memory.
    constexpr int LARGEST = 4096;  // that every graphics card takes
    // One more than the largest page, so that even a full 4096x4096 can still be chosen.
    int width = 0, fewest = LARGEST * LARGEST + 1;
    for (int tried = widest; tried <= LARGEST; tried++) {
        const int height = pack(tried);
        // Of pages with equally many pixels the narrowest stays.
        if (height > LARGEST || tried * height >= fewest) continue;
        width = tried;
        fewest = tried * height;
    }
    if (width == 0) throw std::runtime_error(Text::join(name, ": too many pictures for one page"));

    // Packs again, since the pictures still have their places from the last width tried.
    Bitmap page(width, pack(width));
    atlas.append_attribute("page").set_value((name + ".png").c_str());
    atlas.append_attribute("margin").set_value(MARGIN);
    for (const auto& picture : pictures) {
        for (int y = 0; y < picture.pixels.height; y++) {
            const auto row = picture.pixels.pixels.begin() + long(y) * picture.pixels.width;
            std::copy(row, row + picture.pixels.width, page.pixels.begin() + long(picture.y + y) * page.width + picture.x);
        }
        auto entry = atlas.append_child("picture");
        entry.append_attribute("name").set_value(picture.name.c_str());
        set(entry, "x", picture.x + MARGIN);
        set(entry, "y", picture.y + MARGIN);
        set(entry, "across", picture.across);
        set(entry, "down", picture.down);
        set(entry, "width", picture.width);
        set(entry, "height", picture.height);
    }
    if (!Png::write(folder / (name + ".png"), page)) throw std::runtime_error(Text::join("can't write ", (folder / name).string(), ".png"));
}

// draw-sections SHEET.svg PACKAGE: draws the map sections on a sheet, and the backgrounds of their boards, into the files that the game
// loads or downloads section by section.
#include <iostream>

#include "runtime/core/Text.h"
#include "runtime/display/Jpeg.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Raster.h"

namespace {

constexpr int WIDTH = 760, HEIGHT = 600;
constexpr int BACKGROUND_WIDTH = 480, BACKGROUND_HEIGHT = 640;
constexpr int DENSITY = 2;  // pixels to a unit of the map: sharp on phones, and a section takes 7 MB there
constexpr int QUALITY = 90;

void draw(const DisplayObject& art, int width, int height, int density, const std::filesystem::path& file) {
    Bitmap bitmap(width * density, height * density);
    Raster::draw(art, bitmap, {double(density), 0, 0, double(density), 0, 0});
    if (!Jpeg::write(file, bitmap, QUALITY)) throw std::runtime_error("can't write " + file.string());
}

// "section_07" is the seventh section's picture, "game_7" the background of its levels.
void drawSection(ClipLibrary& sheet, const std::string& name, const std::filesystem::path& folder) {
    const int number = std::stoi(name.substr(name.find('_') + 1));
    const auto file = folder / Text::join("section_", number);
    draw(*sheet.create(name), WIDTH, HEIGHT, DENSITY, file.string() + ".atf");
    draw(*sheet.create(Text::join("game_", number)), BACKGROUND_WIDTH, BACKGROUND_HEIGHT, 1, file.string() + ".png");
    const auto atlas =
        Text::join("<atlas page=\"section_", number, ".atf\"><picture name=\"", name, "\" x=\"0\" y=\"0\" across=\"", WIDTH * DENSITY,
                   "\" down=\"", HEIGHT * DENSITY, "\" width=\"", WIDTH, "\" height=\"", HEIGHT, "\"/></atlas>\n");
    if (!Files::write(file.string() + ".xml", atlas)) throw std::runtime_error("can't write " + file.string() + ".xml");
}

}

int main(int count, char** words) try {
    if (count != 3) throw std::runtime_error("needs a sheet and the package");
    Files::package = words[2];
    const auto folder = Files::package / "android", assets = Files::package / "assets";
    std::filesystem::create_directories(folder);
    std::filesystem::create_directories(assets);
    ClipLibrary sheet;
    if (!sheet.open(words[1])) return 1;
    for (const auto& name : sheet.names()) {
        if (name.starts_with("section_")) drawSection(sheet, name, folder);
        if (name == "daily_challenge") draw(*sheet.create(name), BACKGROUND_WIDTH, BACKGROUND_HEIGHT, 1, assets / "daily_challenge.png");
    }
    if (!sheet.complaints.empty()) throw std::runtime_error(sheet.complaints.front());
} catch (const std::exception& error) {
    std::cerr << "draw-sections: " << error.what() << "\n";
    return 1;
}

// draw-icon ICON.svg PACKAGE: makes the picture by which the desktop knows the game's window, with the fonts of the package.
#include <filesystem>

#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Raster.h"

int main(int, char** arguments) {
    constexpr int SIZE = 128;
    Files::package = arguments[2];
    ClipLibrary library;
    if (!library.open(arguments[1])) return 1;
    const auto sheet = library.create(std::filesystem::path(arguments[1]).filename().string());
    const Rect area = sheet->contents();
    const double scale = SIZE / std::max(area.width, area.height);
    Bitmap icon(SIZE, SIZE);
    Raster::draw(*sheet, icon, {scale, 0, 0, scale, -area.x * scale, -area.y * scale});
    return Png::write(Files::package / "icon.png", icon) ? 0 : 1;
}

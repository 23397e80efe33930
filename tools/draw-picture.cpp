// draw-picture PICTURE.svg SIZE OUT.png PACKAGE: draws a square picture, with the fonts of the package.
#include <filesystem>

#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Raster.h"

int main(int, char** arguments) {
    const std::filesystem::path source = arguments[1];
    const int size = std::stoi(arguments[2]);
    Files::package = arguments[4];
    ClipLibrary library;
    if (!library.open(source)) return 1;
    const auto sheet = library.create(source.filename().string());
    const Rect area = sheet->contents();
    const double scale = size / std::max(area.width, area.height);
    Bitmap picture(size, size);
    Raster::draw(*sheet, picture, {scale, 0, 0, scale, -area.x * scale, -area.y * scale});
    return Png::write(arguments[3], picture) ? 0 : 1;
}

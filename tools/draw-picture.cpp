// draw-picture PICTURE.svg SIZE OUT.png|OUT.jpg PACKAGE: draws a square picture, with the fonts of the package.
#include <filesystem>

#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Raster.h"

// Fits the longer side of the drawing to SIZE pixels and writes it as JPEG when OUT ends in .jpg,
// otherwise as PNG; a failed load or write gives exit code 1.
int main(int, char** arguments) {
    const std::filesystem::path source = arguments[1];
    const int size = std::stoi(arguments[2]);
    Files::package = arguments[4];
    ClipLibrary library;
    if (!library.open(source)) return 1;
    const auto sheet = library.create(source.filename().string());
    const Rect area = sheet->contents();
    // The shorter side gets the same scale: a drawing of 200 by 100 at size 50 has scale 0.25 and
    // covers 50 by 25 pixels, from the top left.
    const double scale = size / std::max(area.width, area.height);
    Bitmap picture(size, size);
    Raster::draw(*sheet, picture, {scale, 0, 0, scale, -area.x * scale, -area.y * scale});
    const std::filesystem::path out = arguments[3];
    std::filesystem::create_directories(out.parent_path());
    return (out.extension() == ".jpg" ? Jpeg::write(out, picture, 90) : Png::write(out, picture)) ? 0 : 1;
}

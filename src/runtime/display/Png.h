#pragma once
#include <filesystem>
#include <optional>
#include <string_view>

#include "runtime/display/Bitmap.h"

// Pictures as files.
namespace Png {

// None when these bytes are no picture, or a broken one.
std::optional<Bitmap> read(std::string_view bytes);
// None, and a line in the log, when the file is missing or broken.
std::optional<Bitmap> readFile(const std::filesystem::path& file);

bool write(const std::filesystem::path& file, const Bitmap& bitmap);

}

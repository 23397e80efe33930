#pragma once
#include <climits>
#include <filesystem>
#include <functional>
#include <optional>
#include <string_view>

#include "runtime/display/Bitmap.h"

// Pictures as files.
namespace Png {

// None when these bytes are no picture, or a broken one. Who needs no more than `enough` pixels across and down gets a large one smaller.
std::optional<Bitmap> read(std::string_view bytes, int enough = INT_MAX);
// None, and a line in the log, when the file is missing or broken.
std::optional<Bitmap> readFile(const std::filesystem::path& file);
// Pixels across and down, as the file's beginning tells. None, and a line in the log, when it is missing or no picture.
std::optional<std::pair<int, int>> sizeOf(const std::filesystem::path& file);

// For a large picture that `write` has made: each call brings its next rows, or none when the file is missing or broken.
std::function<Bitmap(int count)> readRows(const std::filesystem::path& file);

bool write(const std::filesystem::path& file, const Bitmap& bitmap);

}

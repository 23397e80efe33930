#pragma once
#include <climits>
#include <filesystem>
#include <optional>
#include <string_view>

#include "runtime/display/Bitmap.h"

namespace Jpeg {

// None when these bytes are no photo, or a broken one, or more than any screen could show. Who needs no more than `enough` pixels across
// and down gets a large one at a half, a quarter or an eighth of its size, which takes that much less time and memory.
std::optional<Bitmap> read(std::string_view bytes, int enough = INT_MAX);

// Opaque pictures only. `quality` goes up to 100.
bool write(const std::filesystem::path& file, const Bitmap& bitmap, int quality);

}

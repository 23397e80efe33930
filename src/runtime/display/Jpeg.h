#pragma once
#include <filesystem>
#include <optional>
#include <string_view>

#include "runtime/display/Bitmap.h"

namespace Jpeg {

// None when these bytes are no photo, or a broken one, or more than any screen could show.
std::optional<Bitmap> read(std::string_view bytes);

// Opaque pictures only. `quality` goes up to 100.
bool write(const std::filesystem::path& file, const Bitmap& bitmap, int quality);

}

#include "runtime/display/Jpeg.h"

#include <turbojpeg.h>

#include <memory>

namespace {
constexpr int MOST = 4096;  // pixels across and down
}

std::optional<Bitmap> Jpeg::read(std::string_view bytes) {
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
    const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &colors) != 0) return {};
    if (width > MOST || height > MOST) return {};
    Bitmap bitmap(width, height);
    auto* pixels = reinterpret_cast<unsigned char*>(bitmap.pixels.data());
    if (tjDecompress2(reader.get(), data, bytes.size(), pixels, width, width * 4, height, TJPF_BGRA, 0) != 0) return {};
    return bitmap;
}

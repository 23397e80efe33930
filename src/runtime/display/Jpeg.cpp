/*
 * Turns JPEG bytes into a bitmap of BGRA pixels and back, through TurboJPEG. Reading looks at the
 * header first and refuses pictures that would cost too much before any pixel is decoded, then
 * lets the decoder itself shrink a large one. Writing compresses into memory and hands the result
 * to `Files`.
 */
#include "runtime/display/Jpeg.h"

#include <turbojpeg.h>

#include <algorithm>
#include <memory>

#include "runtime/storage/Files.h"

namespace {

constexpr int LARGEST_SIDE = 4096;  // pixels across and down

// A photo that sharpens as it loads has some ten scans. Each takes as long as a whole picture, so thousands are no photo.
constexpr int MOST_SCANS = 50;

int countScans(std::string_view bytes) {
    int scans = 0;
    // FF DA is the marker that starts a scan. Within coded picture data, an FF that belongs to the
    // data is followed by a zero, so the pair doesn't turn up there by chance.
    for (size_t at = 0; (at = bytes.find("\xFF\xDA", at)) != bytes.npos; at += 2) scans++;
    return scans;
}

}

std::optional<Bitmap> Jpeg::read(std::string_view bytes, int enough) {
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
    const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &colors) != 0) return {};
    if (width > LARGEST_SIDE || height > LARGEST_SIDE || countScans(bytes) > MOST_SCANS) return {};
    // A photo of 4000 by 3000 with `enough` 700 comes at a quarter: 3000 / 4 is 750, while an
    // eighth would leave 375.
    int part = 1;
    while (part < 8 && std::min(width, height) / (2 * part) >= enough) part *= 2;
    Bitmap bitmap((width + part - 1) / part, (height + part - 1) / part);
    auto* pixels = reinterpret_cast<unsigned char*>(bitmap.pixels.data());
    if (tjDecompress2(reader.get(), data, bytes.size(), pixels, bitmap.width, bitmap.width * 4, bitmap.height, TJPF_BGRA,
                      TJFLAG_STOPONWARNING) != 0)
        return {};
    return bitmap;
}

bool Jpeg::write(const std::filesystem::path& file, const Bitmap& bitmap, int quality) {
    const std::unique_ptr<void, decltype(&tjDestroy)> writer(tjInitCompress(), tjDestroy);
    const auto* pixels = reinterpret_cast<const unsigned char*>(bitmap.pixels.data());
    unsigned char* bytes = nullptr;
    unsigned long length = 0;
    const bool made = tjCompress2(writer.get(), pixels, bitmap.width, bitmap.width * 4, bitmap.height, TJPF_BGRA, &bytes, &length,
                                  TJSAMP_444, quality, 0) == 0;
    // The library allocated this buffer, so its own function frees it, whether or not the write
    // succeeds.
    const std::unique_ptr<unsigned char, decltype(&tjFree)> held(bytes, tjFree);
    return made && Files::write(file, {reinterpret_cast<const char*>(bytes), length});
}

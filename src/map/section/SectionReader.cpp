#include "map/section/SectionReader.h"

#include "runtime/core/Log.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Calls.h"

namespace {

constexpr double TIME_TO_READ = 0.1;  // seconds; several times what it takes

Bitmap halve(const Bitmap& whole) {
    const auto mix = [](uint32_t a, uint32_t b) { return (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1); };
    Bitmap half(whole.width / 2, whole.height / 2);
    auto pixel = half.pixels.begin();
    for (int y = 0; y + 1 < whole.height; y += 2) {
        for (int x = 0; x + 1 < whole.width; x += 2)
            *pixel++ = mix(mix(whole.at(x, y), whole.at(x + 1, y)), mix(whole.at(x, y + 1), whole.at(x + 1, y + 1)));
    }
    return half;
}

// A section's atlas is one picture that fills its page, so the description beside it has nothing to add.
std::optional<Bitmap> decode(const std::vector<std::string>& files, int width) {
    for (const auto& file : files) {
        const auto bytes = Files::read(file).value_or("");
        auto picture = Jpeg::read(bytes);
        if (!picture) picture = Png::read(bytes);
        if (!picture) continue;
        // The graphics card would leave out pixels, and lines would fray.
        while (picture->width >= 2 * width && picture->height > 1) picture = halve(*picture);
        return picture;
    }
    return {};
}

}

void SectionReader::build() {
    if (Texture::wanted) pixels = std::async(std::launch::async, decode, files, width);
    delayedCall(TIME_TO_READ, {this, &SectionReader::finish});
}

void SectionReader::finish() {
    end();
    if (!pixels.valid()) return then(make<Texture>(1, 1));
    auto picture = pixels.get();
    if (!picture) trace("[MAP] ", files.front(), ": no picture");
    then(picture ? make<Texture>(std::move(*picture)) : nullptr);
}

#include "map/section/SectionReader.h"

#include "runtime/core/Log.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Calls.h"

namespace {

constexpr double TIME_TO_READ = 0.1;  // seconds; several times what it takes

// A section's atlas is one picture that fills its page, so the description beside it has nothing to add.
std::optional<Bitmap> decode(const std::vector<std::string>& files) {
    for (const auto& file : files) {
        const auto bytes = Files::read(file).value_or("");
        auto picture = Jpeg::read(bytes);
        if (!picture) picture = Png::read(bytes);
        if (picture) return picture;
    }
    return {};
}

}

void SectionReader::build() {
    if (Texture::wanted) pixels = std::async(std::launch::async, decode, files);
    delayedCall(TIME_TO_READ, {this, &SectionReader::finish});
}

void SectionReader::finish() {
    end();
    if (!pixels.valid()) return then(make<Texture>(1, 1));
    auto picture = pixels.get();
    if (!picture) trace("[MAP] ", files.front(), ": no picture");
    then(picture ? make<Texture>(std::move(*picture)) : nullptr);
}

#include "meta/map/section/SectionReader.h"

#include <mutex>

#include "runtime/core/Log.h"
#include "runtime/device/Memory.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Calls.h"

namespace {

constexpr int BANDS = 10;
constexpr double TIME_TO_READ = 0.1;  // seconds; several times what it takes

// Each band has a row more at either edge than it shows, so that no seam is seen when it is enlarged.
SectionManager::Picture cut(const Bitmap& whole) {
    const int count = std::min(BANDS, whole.height);
    SectionManager::Picture bands;
    for (int i = 0; i < count; i++) {
        const int top = whole.height * i / count, bottom = whole.height * (i + 1) / count;
        const int first = std::max(top - 1, 0), last = std::min(bottom + 1, whole.height);
        Bitmap rows(whole.width, last - first);
        std::copy_n(whole.pixels.begin() + long(first) * whole.width, rows.pixels.size(), rows.pixels.begin());
        const Rect shown{0, double(top - first), double(whole.width), double(bottom - top)};
        bands.push_back(make<Texture>(make<Page>(std::move(rows)), shown, shown.width, shown.height));
    }
    Memory::preallocate(whole.pixels.size() * 4);  // for their copy on the card
    return bands;
}

// A section's atlas is one picture that fills its page, so the description beside it has nothing to add.
SectionManager::Picture decode(const std::vector<std::string>& files) {
    static std::mutex turn;  // each needs three times its size while it is read
    const std::scoped_lock mine(turn);
    for (const auto& file : files) {
        const auto bytes = Files::read(file).value_or("");
        auto picture = Jpeg::read(bytes);
        if (!picture) picture = Png::read(bytes);
        if (picture) return cut(*picture);
    }
    return {};
}

std::map<std::vector<std::string>, std::future<SectionManager::Picture>> ahead;  // by files

}

void SectionReader::readAhead(const std::vector<std::string>& files) {
    if (Texture::needsPixels && !ahead.contains(files)) ahead[files] = std::async(std::launch::async, decode, files);
}

void SectionReader::forgetAhead() { ahead.clear(); }

void SectionReader::build() {
    readAhead(files);
    if (auto begun = ahead.extract(files)) reading = std::move(begun.mapped());
    delayedCall(TIME_TO_READ, {this, &SectionReader::finish});
}

void SectionReader::finish() {
    end();
    const auto picture = reading.valid() ? reading.get() : SectionManager::Picture(BANDS, make<Texture>(1, 1));
    if (picture.empty()) trace("[MAP] ", files.front(), ": no picture");
    then(picture);
}

#include "runtime/display/AtlasPage.h"

#include "runtime/device/Memory.h"
#include "runtime/display/Png.h"
#include "runtime/display/Worker.h"

namespace {

Ref<Page> createPage(const std::filesystem::path& file) {
    const auto size = Texture::wanted ? Png::sizeOf(file) : std::nullopt;
    return size ? std::make_shared<Page>(size->first, size->second) : nullptr;
}

void empty(Page& page) {
    page.pixels = nullptr;
    page.uploaded = nullptr;
    page.uploadedRows = 0;
}

}

AtlasPage::AtlasPage(std::filesystem::path file) : page(createPage(file)), file(std::move(file)) {}

Ref<const void> AtlasPage::hold() {
    if (!page) return nullptr;
    if (const auto held = holders.lock()) return held;
    const Ref<Page> held(page.get(), [page = page](Page*) { empty(*page); });
    holders = held;
    page->pixels = std::make_shared<Bitmap>();  // none yet: no frame that needs them is shown without

    const auto bitmap = std::make_shared<Bitmap>();
    const auto read = [bitmap, file = file] {
        *bitmap = Png::readFile(file).value_or(Bitmap());
        Memory::makeRoom(bitmap->pixels.size() * 4);  // for its copy on the card
    };
    const auto show = [bitmap, holders = holders] {
        const auto page = holders.lock();
        const bool isWhole = page && bitmap->width == page->width && bitmap->height == page->height;
        if (page) page->pixels = isWhole ? bitmap : nullptr;
    };
    Worker::run(read, show);
    return held;
}

/*
 * Reads an atlas page in strips while somebody holds it and clears it when the last holder lets
 * go. Each strip is read by a worker and added to the page before the next is begun, so rows
 * arrive in order.
 */
#include "runtime/display/AtlasPage.h"

#include "runtime/device/Memory.h"
#include "runtime/display/Png.h"
#include "runtime/display/Worker.h"

namespace {

Ref<Page> createPage(const std::filesystem::path& file) {
    const auto size = Texture::needsPixels ? Png::sizeOf(file) : std::nullopt;
    return size ? std::make_shared<Page>(size->first, size->second) : nullptr;
}

// Goes on from the row `top`, a strip at a time: while the card takes one over, the next is read.
void readOn(const Ref<Page>& held, const std::function<Bitmap(int count)>& readRows, int top) {
    constexpr int STRIP = Page::MOST_BYTES_A_FRAME / 2;  // bytes
    // At least one row, however wide the page, and no more than are left: from row 960 of 1000, at
    // most 40.
    const int count = std::min(std::max(STRIP / 4 / held->width, 1), held->height - top);
    const auto strip = std::make_shared<Bitmap>();
    // The weak reference lets a strip under way keep nobody's hold alive; once it has expired,
    // reading stops.
    const auto show = [=, holders = std::weak_ptr(held)] {
        const auto page = holders.lock();
        if (!page || !page->isAwaited) return;
        // A strip of another width means that reading failed.
        if (strip->width != page->width) return page->clear();
        page->add(strip);
        if (top + count < page->height) readOn(page, readRows, top + count);
    };
    Worker::run([=] { *strip = readRows(count); }, show);
}

}

// `page` is declared before `file` and so is made first, while the parameter still has its path.
AtlasPage::AtlasPage(std::filesystem::path file) : page(createPage(file)), file(std::move(file)) {}

Ref<const void> AtlasPage::hold() {
    if (!page) return nullptr;
    if (const auto held = holders.lock()) return held;
    // A count of its own beside that of `page`: at its end the page is cleared, not deleted, since
    // textures still refer to it.
    const Ref<Page> held(page.get(), [page = page](Page*) { page->clear(); });
    holders = held;
    // Has to be set before reading starts, or the first strip would be dropped.
    page->isAwaited = true;
    const size_t bytes = size_t(page->width) * size_t(page->height) * 4;
    Worker::run([bytes] { Memory::preallocate(bytes); }, [] {});  // on the card
    readOn(held, Png::readRows(file), 0);
    return held;
}

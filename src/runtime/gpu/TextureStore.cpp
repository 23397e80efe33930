#include "runtime/gpu/TextureStore.h"

#include <algorithm>

TextureStore::~TextureStore() {
    for (const auto& spare : spares) SDL_DestroyTexture(spare.texture);
}

std::shared_ptr<SDL_Texture> TextureStore::take(int width, int height) {
    const auto fitting = std::ranges::find_if(spares, [&](const Spare& one) { return one.width == width && one.height == height; });
    Spare taken{nullptr, width, height};
    if (fitting != spares.end()) {
        taken = *fitting;
        spareBytes -= taken.bytes();
        spares.erase(fitting);
    } else {
        letGoOfSpares(taken.bytes());
        taken.texture = SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
        if (!taken.texture) return nullptr;
    }
    return {taken.texture, [store = shared_from_this(), taken](SDL_Texture*) { store->keep(taken); }};
}

void TextureStore::keep(const Spare& spare) {
    constexpr size_t MOST_BYTES = 12 << 20;  // a section of the map with its buttons, and half of another
    constexpr size_t LARGEST = 2 << 20;      // no two windows are of one size: their room serves the next one better when it is free
    if (spare.bytes() > LARGEST) return SDL_DestroyTexture(spare.texture);
    spares.push_back(spare);
    spareBytes += spare.bytes();
    if (spareBytes > MOST_BYTES) letGoOfSpares(spareBytes - MOST_BYTES);
}

void TextureStore::letGoOfSpares(size_t bytes) {
    for (size_t freed = 0; freed < bytes && !spares.empty(); spares.pop_front()) {
        freed += spares.front().bytes();
        spareBytes -= spares.front().bytes();
        SDL_DestroyTexture(spares.front().texture);
    }
}

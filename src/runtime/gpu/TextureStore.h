#pragma once
#include <SDL_render.h>

#include <deque>
#include <memory>

// Hands out room on the graphics card, and keeps a little of what comes back for the next picture of that size. A driver that is asked
// anew for each band of the map leaves holes in the heap that it never fills: 5 MB for every section passed. Where pictures of other sizes
// come, as in a level, what was kept makes room for them.
class TextureStore : public std::enable_shared_from_this<TextureStore> {
public:
    explicit TextureStore(std::shared_ptr<SDL_Renderer> renderer) : renderer(std::move(renderer)) {}
    ~TextureStore();

    // With whatever pixels it has; none when the card is full. It comes back when its last holder lets go.
    std::shared_ptr<SDL_Texture> take(int width, int height);

private:
    struct Spare {
        SDL_Texture* texture;
        int width, height;
        size_t bytes() const { return size_t(width) * size_t(height) * 4; }
    };
    void keep(const Spare& spare);
    void letGoOfSpares(size_t bytes);

    const std::shared_ptr<SDL_Renderer> renderer;
    std::deque<Spare> spares;  // the oldest first
    size_t spareBytes = 0;
};
